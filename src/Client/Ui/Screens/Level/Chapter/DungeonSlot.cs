namespace Kazro.Client.Ui;

/// <summary>A dungeon below its chapter.</summary>
public sealed class DungeonSlot : Component
{
    public SceneObject uiObj_choosed, uiObj_unChoosed, uiObj_redDot;
    public Label uiLabel_titleChoosed, uiLabel_titleUnchoosed;

    UIComponent_chapterSlot? _owner;

    /// <summary>One of its levels.</summary>
    public GameData_Level? Data { get; private set; }
    public bool IsChoosed => uiObj_choosed.Active;

    public void Init(UIComponent_chapterSlot? in_owner, GameData_Level? in_data)
    {
        if (in_owner == null || in_data is null) return;
        _owner = in_owner;
        Data = in_data;
        SetChoosed(false);
        if (in_data.dungeonName.Split('|') is [_, var title]) uiLabel_titleChoosed.Text = uiLabel_titleUnchoosed.Text = title;
        uiObj_redDot.Active = Singleton<PlayerDataCacheManager>.Get().Load<RD_Dungeon>()
            .Exists(row => row.dungeonId == in_data.dungeonId);
    }

    public void CB_click()
    {
        _owner.OrNull()?.CallBack_chooseDungeon(Data!.dungeonId);
        Interface.Selected = null;  // who uses keys goes on to its levels
    }

    public void SetChoosed(bool in_choosed)
    {
        uiObj_choosed.Active = in_choosed;
        uiObj_unChoosed.Active = !in_choosed;
        if (in_choosed) UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter)?.CallBack_dungeonClicked(this, Data);
    }
}
