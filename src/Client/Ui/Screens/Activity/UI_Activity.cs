namespace Kazro.Client.Ui;

/// <summary>The activities of the day.</summary>
public class UI_Activity : Component
{
    public void CallBack_gotoActivity(int in_activityId) { }
    public void CallBack_gotoActivityByLevelId(int levelId) { }
}
