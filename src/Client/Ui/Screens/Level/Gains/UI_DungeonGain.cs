namespace Kazro.Client.Ui;

/// <summary>The buddies, skins and cores that earn a bonus in a level now, and which of them are in the team.</summary>
public sealed class UI_DungeonGain : UIBase
{
    const int BG_WIDTH_INCRE = 40;

    public SceneObject uiObj_gainList, uiObj_descAll;
    public Label uiLabel_title, uiLabel_all;
    public Sprite uiSprite_titleBg;
    public UICtrl_gainList uiCtrl_gainList;

    static DataHub Tables => Singleton<DataHub>.Get();

    /// <summary>Who is seated in the player's team.</summary>
    public static IEnumerable<Buddy> Seated =>
        Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current?.Standings.OfType<Buddy>() ?? [];

    /// <summary>The ids that a bonus names; none when its list begins empty.</summary>
    public static List<int> SubjectsOf(CSV_DungeonGain gain) =>
        gain.strikeId.StartsWith('|') ? [] : GLMisc.ParseIntFromStr(gain.strikeId, '|');

    public static void Open(int levelId)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DungeonGain);
        UIMgr.CmdUI<UICmd_UI_DungeonGain__SetContent>.Send(levelId);
    }

    public override void Init()
    {
        base.Init();
        uiObj_gainList.Active = uiObj_descAll.Active = false;
        uiLabel_title.Text = Localization.Get("UI_DungeonGain_gainUP");
        uiSprite_titleBg.Width = uiLabel_title.Width + BG_WIDTH_INCRE;
        uiLabel_all.Text = LevelLooks.Lines(Localization.Get("UI_DungeonGain_dsecAll"));
    }

    public void CB_back() => closeMe();

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_DungeonGain__SetContent)cmd_setContent);

    void cmd_setContent(int in_levelId)
    {
        if (GLMisc.GetNowTimeGainsOfLevel(in_levelId) is not { } rows) return;
        uiObj_descAll.Active = rows.Exists(static row => row.strikeType == (int)GainSubject.All);
        uiObj_gainList.Active = !uiObj_descAll.Active;
        if (uiObj_descAll.Active) return;
        RowGroups<VecInt3> gains = [];
        foreach (CSV_DungeonGain row in rows)
            foreach (int id in SubjectsOf(row))
                foreach (bool inTeam in Entries((GainSubject)row.strikeType, id))
                    gains.Append(row.strikeType, new VecInt3(id, row.gainType, inTeam ? 1 : 0));
        uiCtrl_gainList.RefreshData(gains);
    }

    /// <summary>
    /// For each cell that a subject gets, whether it is in the team. A skin gets one for each buddy that can wear it.
    /// </summary>
    static IEnumerable<bool> Entries(GainSubject subject, int id) => subject switch
    {
        GainSubject.Buddy when Tables.GetData<GameData_Buddy>(id) is not null => [Seated.Any(buddy => buddy.ID == id)],
        GainSubject.Skin when Tables.GetData<GameData_ModelAvatar>(id) is { } skin => GLMisc.ParseIntFromStr(skin.buddyId, '|')
            .Where(static wearer => Tables.GetData<GameData_Buddy>(wearer) is not null)
            .Select(wearer =>
                Seated.Any(buddy => buddy.ID == wearer
                    && (skin.type == 1 ? buddy.BindChar.OrNull()?.Avatar : buddy.Avatar)?.Data?.ID == id)),
        GainSubject.Core when Tables.GetData<GameData_Item>(id) is { } core =>
            [Seated.Any(buddy => WornCore(buddy, (EnumItemType)core.itemType)?.ID == id)],
        _ => [],
    };

    public static GameData_Item? WornCore(Buddy buddy, EnumItemType type) => type switch
    {
        EnumItemType.CoreAttack => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreAttack)?.Csv,
        EnumItemType.CoreLife => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreLife)?.Csv,
        _ => null,
    };
}
