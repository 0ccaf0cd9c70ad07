namespace Kazro.Client.Ui;

/// <summary>The player's tasks.</summary>
public class UI_Task : Component
{
    public int GetNowListNumber() => 0;
}
