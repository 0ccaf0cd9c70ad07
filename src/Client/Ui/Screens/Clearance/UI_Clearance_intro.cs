namespace Kazro.Client.Ui;

/// <summary>The player's own page: his rank, who he is, and his weekly pay.</summary>
public sealed class UI_Clearance_intro : UIBase
{
    public TextureWidget uiTexture_nowAvatar;
    public Label uiLabel_nowAvatar, uiLabel_name, uiLabel_compositeValue, uiLabel_id, uiLabel_createTime;
    public Label uiLabel_clearancelv, uiLabel_clearanceExp, uiLabel_clearanceExpAbility, uiLabel_clearanceExpSkill,
        uiLabel_clearanceExpExperence;
    public Sprite uiSprite_clearanceExpbar, uiSprite_ringAbility, uiSprite_ringSkill, uiSprite_ringExperence, uiSprite_titleIcon;
    public SceneObject uiObj_reName, uiObj_salaryEffect;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static ClearanceSystem Rank => RankLooks.Rank;

    public static AtlasSprite? getTitleIcon(int in_id) =>
        in_id > 0 && Singleton<DataHub>.Get().GetData<GameData_SortReward>(in_id) is { } title
            ? UIAtlasMgr.UI_Rank.GetSprite(title.icon)
            : null;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_RefreshPlayerName)Refresh);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        Refresh();
    }

    public override void BackRefreshUI() => Refresh();

    public void Refresh()
    {
        if (RankLooks.Row(Rank.Level) is { } row) ShowRank(row);
        uiLabel_name.Text = StrangerText.Plain(Master.Name);
        uiObj_reName.Active = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_RENAME_ENABLE) != 0;
        GLMisc.SetLocalXY(uiObj_reName.Transform, uiLabel_name.Transform.LocalPosition.X - uiLabel_name.Width,
            uiLabel_name.Transform.LocalPosition.Y);
        long value = Master.CompositeValueSubSystem.GetCompositeValue(-1, 0);
        uiLabel_compositeValue.Text = $"{Localization.Get("UI_Character__checkDetail3")} [FFC81B]{value}[-]";
        uiLabel_id.Text = $"{Master.UserID}";
        uiLabel_createTime.Text = Misc.Timestamp2FormattedString(Master.CreateTime, "yyyy/MM/dd");
        GLMisc.ClearUiEffect(uiObj_salaryEffect.Transform);
        if (!Rank.SalaryGot) LevelLooks.PlayEffect("eff_UI_baoxiangkaiqitishi", uiObj_salaryEffect.Transform);
        if (Master.BuddySubSystem.Main?.Avatar?.Data is { } skin)
        {
            uiTexture_nowAvatar.Texture = GLMisc.LoadUITexture(skin.icon, "Skin");
            uiLabel_nowAvatar.Text = skin.name;
        }
    }

    public void CB_close() => closeMe();
    public void CB_lvHelp() => Open(Name_UI.UI_ClearanceLevelTip);
    public void CB_goChallenge() => Open(Name_UI.UI_Clearance_challenge);
    public void CB_goTeleport() => Open(Name_UI.UI_Teleport);
    public void CB_achieve() => Open(Name_UI.UI_Achievement);
    public void CB_reName() => Open(Name_UI.UI_Rename);

    public void CB_changePortrait()
    {
        Open(Name_UI.UI_Portrait);
        UIMgr.CmdUI<UICmd_UI_Portrait__setContent>.Send();
    }

    public void CB_goChangeAvatar()
    {
        Open(Name_UI.UI_ChangeAvatar);
        if (Master.BuddySubSystem.Main is { } main) UIMgr.CmdUI<UICmd_UI_ChangeAvatar__centerOnBuddy>.Send(main.ID);
    }

    public void CB_Rank()
    {
        if (ClientCsvCacheSystem.GetAll_rank().Count > 0) Open(Name_UI.UI_Rank);
        else UI_FloatText.Tell("Code_UI_Rank__notOpen");
    }

    public void CB_getSalary()
    {
        if (RankLooks.Row(Rank.Level) is not { } row) return;
        string taken = Rank.SalaryGot ? $"({Localization.Get("UIComponent_stepSlot__got")})" : "";
        RankLooks.Offer(Localization.Get("Code_UI_Clearance_v2_intro__salary") + taken, row.rewardShow2,
            !Rank.SalaryGot, callBack_getSalary);
    }

    static void Open(string screen) => UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);

    void callBack_getSalary() => Rank.Proto_ClearanceGetReward(() =>
    {
        if (this != null) GLMisc.ClearUiEffect(uiObj_salaryEffect.Transform);
    });

    void ShowRank(GameData_ClearanceLevel row)
    {
        uiLabel_clearancelv.Text = row.name;
        (uiSprite_clearanceExpbar.FillAmount, uiLabel_clearanceExp.Text) = RankLooks.WayThrough(row) is var (have, span)
            ? (Math.Min(1, (float)have / span), $"{have}/{span}") : (1, $"{row.levelExp}/{row.levelExp}");
        float before = 0;
        ShowShare(Rank.AbilityExp, uiLabel_clearanceExpAbility, uiSprite_ringAbility);
        ShowShare(Rank.SkillExp, uiLabel_clearanceExpSkill, uiSprite_ringSkill);
        ShowShare(Rank.ExperenceExp, uiLabel_clearanceExpExperence, uiSprite_ringExperence);
        uiSprite_titleIcon.Source = getTitleIcon(Master.TitleID);

        // Each arc begins where the last has ended; they fill clockwise.
        void ShowShare(int exp, Label number, Sprite arc)
        {
            number.Text = $"{exp}";
            arc.FillAmount = Rank.Exp > 0 ? (float)exp / Rank.Exp : 1 / 3f;
            arc.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -before * MathF.Tau);
            before += arc.FillAmount;
        }
    }
}
