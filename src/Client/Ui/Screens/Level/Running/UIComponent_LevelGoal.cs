namespace Kazro.Client.Ui;

/// <summary>A star condition of the level, and whether it was ever met.</summary>
public sealed class UIComponent_LevelGoal : Component
{
    public Label uiLabel_des;
    public SceneObject uiObj_complete, uiObj_uncomplete;

    public void Init(GameData_Level? in_level, int in_index)
    {
        if (in_level?.StarAt(in_index) is not { } star) return;
        uiLabel_des.Text = GLMisc.GetLevelStarDesc(star);
        uiObj_complete.Active = in_level.HasEarned(star);
        uiObj_uncomplete.Active = !in_level.HasEarned(star);
    }
}
