namespace Kazro.Client.Ui;

/// <summary>Points out what to do next.</summary>
public class UI_Tutorial : Component
{
    public bool IsJoystickKeyCanCloseTutorialUI(string key) => false;
    public void CallBack_close() { }
}
