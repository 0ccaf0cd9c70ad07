namespace Kazro.Client.Ui;

/// <summary>The members of the team who wait off stage; a tap brings one in.</summary>
public sealed class UI_PlayerHeadInfo : BattleBlock
{
    /// <summary>What is known of a member since the standings were last rebuilt.</summary>
    sealed class PlayerHpInfo(int CharId, string CharIcon, long MaxHp)
    {
        public readonly int CharId = CharId;
        public readonly string CharIcon = CharIcon;
        /// <summary>As first seen.</summary>
        public readonly long MaxHp = Math.Max(MaxHp, 1);
        public long Hp;
        public DCombater? Fighter;
    }

    const int NUMBER_SLOT = 2;
    const float LowHp = 0.33f, HighHp = 0.66f;
    const string ForceFull = "技能能量满", ForceEmpty = "技能能量未满";

    public SceneObject[] uiArrayObj_head = [], uiArrayObj_cdChange = [], uiArrayObject_forceEffect = [], uiArrayObj_deadMask = [];
    public Sprite[] uiArraySprite_hpBg = [], uiArraySprite_headIcon = [], uiArraySprite_force = [], uiArraySprite_forceCore = [],
        uiArraySprite_fate = [];
    public Label[] uiArrayLabel_hp = [], uiArrayLabel_cd = [];

    /// <summary>In the order of the standings.</summary>
    readonly List<PlayerHpInfo> _listAllTeamChar = [];
    /// <summary>What each slot shows, so that texts and pictures are made only when they change.</summary>
    readonly (PlayerHpInfo? Member, long Hp, int Seconds)[] _shown = new (PlayerHpInfo?, long, int)[NUMBER_SLOT];

    protected override ControlButton Place => ControlButton.ChangeCharacter;

    /// <summary>The player's team in the battle that is on.</summary>
    public static Team? GetNowLevelTeam()
    {
        MasterPlayer? master = Singleton<PlayerManager>.Get().Master;
        // Exams, group risk and co-op field teams of their own: the battle knows which one the player leads.
        return master?.ClearanceSubSystem.NowChallengeTeam ?? Hud.Battle?.GetManualCombatTeam()?.BindTeam
            ?? master?.TeamSubSystem.Current;
    }

    public override void Init()
    {
        base.Init();
        callBack_switchStandingsInit();
    }

    public void CB_switch() => Switch(0, ControlButton.U);

    public void CB_switch2() => Switch(1, ControlButton.D);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Combat__SwitchCDEnd>(callBack_switchCdEnd);
        _signals.Listen<Signal_Combat__SwitchCombater>(callBack_switchStandingsInit);
    }

    protected override void Update()
    {
        base.Update();
        if (!Hud.HasInput || GetNowLevelTeam() is not { } team) return;
        ReadStandings(Hud.Battle?.GetCombatTeam(team));
        for (int slot = 0; slot < NUMBER_SLOT; slot++)
        {
            GLMisc.SetActive(uiArrayObj_head[slot], slot + 1 < _listAllTeamChar.Count);
            if (uiArrayObj_head[slot].Active) ShowMember(slot, _listAllTeamChar[slot + 1]);
        }
    }

    void Switch(int slot, ControlButton key)
    {
        uiArrayObject_forceEffect[slot].Active = false;
        Hud.Press(key);
    }

    void ReadStandings(DCombatTeam? team)
    {
        if (_listAllTeamChar.Count == 0)
            for (int place = 0; place <= NUMBER_SLOT; place++)
                if (team?.GetCombaterInQueue(place) is { } fighter)
                {
                    _listAllTeamChar.Add(new(fighter.Data.ID,
                        GLMisc.GetLiPortraitBySkin(fighter.BindChar) + GlobalConfig.PORTRAIT_SUFFIX__TILE, fighter.MaxHp));
                }
        foreach (PlayerHpInfo member in _listAllTeamChar)
        {
            member.Hp = 0;
            member.Fighter = null;
        }
        for (int place = NUMBER_SLOT; place >= 0; place--)
        {
            if (MemberOf(team?.GetBindCharInQueue(place).OrNull()?.Data?.ID) is not { } member) continue;
            if (team!.GetCombaterInQueue(place) is { } fighter)
            {
                member.Hp = fighter.Hp;
                member.Fighter = fighter;
            }
            _listAllTeamChar.Remove(member);
            _listAllTeamChar.Insert(0, member);
        }
    }

    PlayerHpInfo? MemberOf(int? id)
    {
        foreach (PlayerHpInfo member in _listAllTeamChar)
            if (member.CharId == id) return member;
        return null;
    }

    // Cool-downs are read from the fighter: they stay right through slow motion and through a rebuilding of the standings.
    void ShowMember(int slot, PlayerHpInfo member)
    {
        DCombater? alive = member.Hp < 1 ? null : member.Fighter;
        int seconds = (int)MathF.Ceiling(alive?.CurCD ?? 0);
        (PlayerHpInfo? before, long hpBefore, int secondsBefore) = _shown[slot];
        _shown[slot] = (member, member.Hp, seconds);
        if (before != member)
        {
            uiArraySprite_headIcon[slot].Source = UIAtlasMgr.Portrait.GetSprite(member.CharIcon);
            Hud.ShowTrait(uiArraySprite_fate[slot],
                Singleton<DataHub>.Get().GetData<GameData_Character>(member.CharId)?.attackType ?? -1);
        }
        if (before != member || hpBefore != member.Hp) ShowHp(slot, member);
        if (seconds != secondsBefore) uiArrayLabel_cd[slot].Text = Hud.Number(seconds);
        GLMisc.SetActive(uiArrayObj_cdChange[slot], seconds > 0);
        GLMisc.SetActive(uiArrayObj_deadMask[slot], alive is null);

        DCombatSkill? force = alive?.GetCombatSkill(alive.BindChar?.OwnerBuddy?.EquipWear?.CoreCondSkill);
        Hud.Show(uiArraySprite_forceCore[slot], force is null ? ForceEmpty : ForceFull);
        uiArraySprite_force[slot].FillAmount = force is null ? 0 : force.MaxCD > 0 ? 1 - force.CurCD * 1000 / force.MaxCD : 1;
        GLMisc.SetActive(uiArrayObject_forceEffect[slot], force is { CurCD: 0 } && seconds == 0);
    }

    void ShowHp(int slot, PlayerHpInfo member)
    {
        float ratio = (float)member.Hp / Math.Max(member.MaxHp, member.Fighter?.MaxHp ?? 0);
        int percent = (int)(ratio * 100);
        uiArrayLabel_hp[slot].Text = percent == 0 && member.Hp > 0 ? "0.1%" : $"{percent}%";
        Hud.Show(uiArraySprite_hpBg[slot], ratio < LowHp ? "血量红" : ratio < HighHp ? "血量黄" : "血量绿");
    }

    void callBack_switchStandingsInit()
    {
        _listAllTeamChar.Clear();
        Array.Clear(_shown);
        for (int slot = 0; slot < NUMBER_SLOT; slot++)
        {
            SceneObject holder = uiArrayObject_forceEffect[slot];
            if (holder.Transform.Children.Count == 0) GLMisc.PlayUIEffect("eff_UI_nengliang", holder.Transform, false);
            uiArrayObj_cdChange[slot].Active = uiArrayObj_deadMask[slot].Active = holder.Active = false;
            uiArraySprite_force[slot].FillAmount = 0;
            Hud.Show(uiArraySprite_forceCore[slot], ForceEmpty);
        }
    }

    void callBack_switchCdEnd(DCombater? combater)
    {
        for (int slot = 0; slot < NUMBER_SLOT; slot++)
        {
            if (combater is null || _shown[slot].Member?.Fighter != combater) continue;
            if (GLMisc.PlayUIEffect("eff_UI_huanrentexiao", uiArrayObj_head[slot].Transform, false) is { } burst)
            {
                Misc.SetLayer(burst.Object,
                    Layers.Find(slot == 0 && _listAllTeamChar.Count > NUMBER_SLOT ? "MiddleUI" : "BackUI"));
            }
        }
    }
}
