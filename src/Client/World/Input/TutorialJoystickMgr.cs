namespace Kazro.Client.World;

/// <summary>Holds the buttons on the screen, one "NodeA", "NodeB" … for each key, and shows, locks or hides them.</summary>
public sealed class TutorialJoystickMgr : Component
{
    const int Usable = 0, Locked = 1;

    /// <param name="in_btnStr">Keys joined by "|".</param>
    /// <param name="in_btnStatus">0 usable, 1 locked, else hidden.</param>
    public void SetJoystickBtn(string in_btnStr, int in_btnStatus)
    {
        foreach (string key in in_btnStr.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Transform.Find("Node" + key)?.Object is not { } button) continue;
            button.Active = in_btnStatus is Usable or Locked;
            if (button.Active) GLMisc.SetButtonEnable(button, in_btnStatus == Usable, false);
        }
    }
}
