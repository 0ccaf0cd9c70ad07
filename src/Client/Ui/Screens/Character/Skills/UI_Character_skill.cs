using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>The skills of a buddy: what each does now and a level higher, and raising it.</summary>
public sealed class UI_Character_skill : CharacterPage
{
    const int MostNormalSkills = 2;
    /// <summary>Where the awakening that is needed stands behind three costs.</summary>
    const float AwakenBehindAll = 308;

    public BuddyFigure uiScript_figure;
    public SkillSlot[] uiArrScript_slot = [];
    public Label uiLabel_level, uiLabel_name, uiLabel_addLevel, uiLabel_cd, uiLabel_cdUnit, uiLabel_energy,
        uiLabel_desc, uiLabel_awaken;
    public Transform uiTrans_name, uiTrans_awaken;
    public ScrollView uiScrollView_desc;
    public SceneObject uiObj_btnNext, uiObj_btnNow, uiObj_max, uiObj_cost;
    public UIComponent_item[] uiArrScript_cost = [];
    public Label[] uiArrLabel_cost = [];
    public SceneObject[] uiArrObj_awaken = [];
    public RiseBanner uiScript_rise;

    Buddy? _buddy;
    Skill? _selectSkill;

    public static UI_Character_skill? Opened => UIMgr.GetUI<UI_Character_skill>(Name_UI.UI_Character_skill);

    /// <summary>What raising the chosen skill takes; none at its highest level.</summary>
    GameData_SkillLevel? NextLevel =>
        _selectSkill?.Data is { } row ? GLMisc.GetSkillLevels(row.ID, true).ElementAtOrDefault(_selectSkill.RawLevel) : null;

    /// <summary>Attack, dodge and guard, two skills, ultimate and quick answer; without what stands for a core's skill.</summary>
    public static List<Skill> InSlotOrder(IEnumerable<Skill> skills)
    {
        return [.. Of(SkillType.Attack), .. Of(SkillType.Dodge, SkillType.Shield), .. Of(SkillType.Normal).Take(MostNormalSkills),
            .. Of(SkillType.Ougi), .. Of(SkillType.QTE)];

        IEnumerable<Skill> Of(params SkillType[] types) =>
            skills.Where(skill => !skill.IsRefSkill && skill.Data is { } row && types.Contains((SkillType)row.type));
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Character_skill__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiObj_btnNext.Active = uiObj_btnNow.Active = uiObj_max.Active = uiObj_cost.Active = false;
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_figure.ShowModel(false);
    }

    // What was missing may have been got meanwhile.
    public override void BackRefreshUI() => Refresh();

    public void CallBack_skillSelect(Skill? in_skill)
    {
        if (in_skill is null) return;
        _selectSkill = in_skill;
        foreach (SkillSlot slot in uiArrScript_slot) slot.SetChoose(slot.Skill == in_skill);
        refresh_nowSelect(0);
    }

    public void CB_showNext() => refresh_nowSelect(1);
    public void CB_showNow() => refresh_nowSelect(0);
    public void CB_mapKey() => Open(Name_UI.UI_Character_skill_mapKey);
    public void CB_goCodex() => HelperGotoUI.Go("图鉴/Codex_2_1", true);

    public void CB_showUITelescreen()
    {
        Open(Name_UI.UI_Character_skill_video);
        UIMgr.CmdUI<UICmd_UI_Character_skill_video_setContent>.Send(_buddy, _selectSkill?.Data?.ID ?? 0);
    }

    public void CB_upgrade()
    {
        if (_buddy is not { } buddy || _selectSkill is not { Data: { } row } skill) return;
        if (NextLevel is null) UI_FloatText.Tell(Name_FloatText.SkillLevelMax);
        else if (GLMisc.IsMySkillCanUpgrade(skill, buddy, out VecInt2 missing, out int awaken))
        {
            if (checkIsPress())
                UI_PopConfirm.Ask(Text("UI_Character_v2__skill_confirmUpgrade2", row.name), () => Raise(buddy, skill, row.ID));
        }
        else if (awaken >= 1) UI_FloatText.Tell(Name_FloatText.AwakenLow, GLMisc.GetAwakenName(awaken));
        else if (Row<GameData_Item>(missing.x) is { } item) EasyBuy.ShowItemNotEnoughNotify([missing.y], [item]);
    }

    static void Raise(Buddy buddy, Skill skill, int skillId) =>
        ServerRequest.Send<Proto_Skill_levelUp>(Proto_Skill_levelUp.GetUrl(), body =>
        {
            if (body.DATA is not { level: var level }) return;
            Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
            skill.SetRawLevel(level);
            Opened?.ShowRaised(skill);
            Signals.Find<Signal_Player__MasterSkillLevelUp>()?.Invoke(skillId, level);
            RefreshHints();
        }, buddy.ID, skillId);

    void ShowRaised(Skill skill)
    {
        Refresh();
        UISound.Play("ui/Play_ui_mainmenu_click_se_50");
        uiScript_figure.Cheer();
        uiScript_rise.Show("Character_risen", skill.RawLevel - 1, skill.RawLevel);
        if (Array.Find(uiArrScript_slot, slot => slot.Skill == skill) is { } raised)
            PlayEffect("eff_UI_jinengshengji", raised.Transform);
    }

    void cmd_setContent(Buddy? in_buddy)
    {
        if (in_buddy?.BindChar == null) return;
        _buddy = in_buddy;
        Refresh();
    }

    void Refresh()
    {
        if (_buddy is null || Row<GameData_Buddy>(_buddy.ID) is not { } row) return;
        uiScript_figure.Show(_buddy, GLMisc.GetAwakenData(_buddy));
        Dictionary<int, List<Skill>> skills = [];
        GLMisc.GetSkillOfBuddy(_buddy, skills);
        IEnumerable<Skill> ordered = InSlotOrder(skills.GetValueOrDefault(row.character[0]) ?? []);
        foreach ((SkillSlot slot, Skill skill) in uiArrScript_slot.Zip(ordered))
        {
            slot.Init(_buddy, skill);
            slot.uiObj_redDot.Active = GLMisc.IsMySkillCanUpgrade(skill, _buddy, out _, out _);
        }
        CallBack_skillSelect(_selectSkill ?? uiArrScript_slot[0].Skill);
    }

    /// <param name="offset">1 shows the skill as it will be a level higher.</param>
    void refresh_nowSelect(int offset)
    {
        if (_buddy is null || _selectSkill is not { Data: { } row } skill) return;
        int level = skill.RawLevel + offset, bonus = skill.GetAttributes(level, _buddy).Get(SkillAttribKey.LevelAdd);
        uiLabel_level.Text = $"{level}";
        uiLabel_name.Text = row.name;
        uiLabel_addLevel.Text = bonus < 1 ? "" : Text("UI_Character_skill_addLv", bonus);
        Center(uiTrans_name);
        ShowUse(skill.GetAttributes(level + bonus, _buddy));
        uiScrollView_desc.ResetPosition();
        uiLabel_desc.Text = Ink(GLMisc.ParseSkillEffectText(Math.Max(level + bonus, 1), row.descEffect));

        GameData_SkillLevel? next = NextLevel;
        uiObj_btnNext.Active = next is not null && offset == 0;
        uiObj_btnNow.Active = offset > 0;
        uiObj_max.Active = next is null;
        uiObj_cost.Active = next is not null;
        if (next is not null) ShowCost(next);
    }

    void ShowUse(SkillAttribute use)
    {
        int cooldown = use.Get(SkillAttribKey.CD);
        uiLabel_cd.Text = cooldown < 1
            ? Text("Code_UI_character_none")
            : (cooldown / 1000f).ToString("G7", CultureInfo.InvariantCulture);
        uiLabel_cdUnit.Object.Active = cooldown >= 1;
        GLMisc.SetLocalX(uiLabel_cdUnit.Transform, uiLabel_cd.Transform.LocalPosition.X + uiLabel_cd.Width);
        if (use.Get(SkillAttribKey.SP) > 0) uiLabel_energy.Text = use.Get(SkillAttribKey.SP) + Text("UI__SP");
        else if (use.Get(SkillAttribKey.DP) > 0) uiLabel_energy.Text = use.Get(SkillAttribKey.DP) + Text("UI__DP");
        else if (use.Get(SkillAttribKey.RP) > 0) uiLabel_energy.Text = Text("UI_TradeFilter__all") + Text("UI__RP");
        else uiLabel_energy.Text = Text("Code_UI_character_none");
    }

    void ShowCost(GameData_SkillLevel next)
    {
        (int Item, int Count)[] costs = [(next.costItemId1, next.costItemNum1), (next.costItemId2, next.costItemNum2),
            (next.costItemId3, next.costItemNum3)];
        for (int i = 0; i < costs.Length; i++)
        {
            (int item, int count) = costs[i];
            bool isCurrency = item < GlobalConfig.MAX_ITEM_CSV_ID_VALUE;
            uiArrScript_cost[i].Object.Active = item > 0;
            uiArrLabel_cost[i].Object.Active = !isCurrency;
            if (item < 1) continue;
            uiArrScript_cost[i].Init(new ProtoData_Item(item, count, 1, 1, 0, 0, 0, 0, 0));
            uiArrScript_cost[i].uiObj_bottom.Active = isCurrency;
            ShowHeld(uiArrLabel_cost[i], Bag.GetItemNumber(item), count);
        }

        // The awakening that is needed takes the first free place.
        Transform? free = costs[^1].Item > 0 ? null : Array.Find(uiArrScript_cost, static cell => !cell.Object.Active)?.Transform;
        if (free is null) GLMisc.SetLocalX(uiTrans_awaken, AwakenBehindAll);
        else GLMisc.SetLocalXY(uiTrans_awaken, free.LocalPosition.X, free.LocalPosition.Y);
        ShowMarker(uiArrObj_awaken, next.awakenLevel);
        ShowHeld(uiLabel_awaken, _buddy!.Awaken < next.awakenLevel ? 0 : 1, 1);
    }
}
