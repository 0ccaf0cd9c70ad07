namespace Kazro.Client.Ui;

/// <summary>The map of chapters and their levels.</summary>
public class UI_Chapter : Component
{
    /// <summary>1 while a level's own panel is open.</summary>
    public int NowPanel => 0;

    public void CallBack_gotoLevel(int in_diff, int in_levelId, bool b_openEntrance) { }
    public void CallBack_backToSelection() { }
}
