namespace Kazro.Client.Ui;

/// <summary>A level on the map: its picture, its stars, and whether it can be entered.</summary>
public sealed class LevelNode : Component
{
    public SceneObject[] arrObj_stars = [];
    public SceneObject uiObj_lockNode, uiObj_unlockNode;
    /// <summary>Points at an open level that isn't won yet.</summary>
    public SceneObject uiObj_next;
    /// <summary>Who plays with keys begins there when all is won.</summary>
    public SceneObject uiObj_newest;
    public Sprite ui2DSprite_levelIcon;
    public Label uiLabel_levelName;

    int _levelIndex = -1;

    public void Init(int in_levelId, int in_index)
    {
        _levelIndex = in_index;
        if (LevelRows.Find(in_levelId) is not { } level) return;
        LevelDataManager records = Singleton<LevelDataManager>.Get();
        ui2DSprite_levelIcon.Source = UIAtlasMgr.UI_Chapter.GetSprite(level.icon);
        for (int i = 0; i < arrObj_stars.Length; i++)
            arrObj_stars[i].Active = i < records.GetLevelChallengeStar(in_levelId).Count;
        uiLabel_levelName.Text = level.NameParts.Number is { Length: > 0 } number ? number : level.name;
        uiObj_next.Active = !records.IsLevelPassed(in_levelId);
    }

    public void SetLockState(bool unlocked, bool isNewest)
    {
        uiObj_newest.Active = isNewest;
        uiObj_unlockNode.Active = unlocked;
        uiObj_lockNode.Active = !unlocked;
        ui2DSprite_levelIcon.IsGrey = !unlocked;
    }

    public void CB_click() => UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter)?.CallBack_levelSlotClick(_levelIndex);
}
