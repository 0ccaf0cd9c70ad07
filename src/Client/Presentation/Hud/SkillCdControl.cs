namespace Kazro.Client.Presentation;

/// <summary>
/// Binds the battle's buttons to the skills of the character on stage, puts them where the player wants them, and keeps them up
/// to date.
/// </summary>
public sealed class SkillCdControl : Component
{
    public const ControlButton NORMAL_ATTACK_KEY = ControlButton.X, OUGI_KEY = ControlButton.RS;
    /// <summary>The button of the quick answer.</summary>
    public const int QTE_KEY = (int)ControlButton.RT;
    const int _SKILL_NUMBERS = 8;
    const float _INTERVAL_QTE_SOUND = 1.5f;

    /// <summary>
    /// Where buttons without a place of their own stand: from the bottom right, in hundredths of the screen's height.
    /// </summary>
    static readonly Vector2[] _KEY_MAP_0 = [new(-13, 41), new(-29.5f, 39.5f), default, new(-21, 20.3f), new(-46, 12),
        new(-45.5f, 28), new(-13, 56.5f), new(-52.5f, 53.5f)],
        _KEY_MAP_1 = [new(-45.2f, 29), new(-39.87f, 9.7f), default, new(-21.9f, 25), new(-9.3f, 45.75f), new(-30, 44),
            new(-9.3f, 10.32f), default];

    /// <summary>By <see cref="ControlButton"/>.</summary>
    public SkillButton[] uiArrScript_skillBtn = [];
    public Shake[] uiArrScript_shake = [];

    readonly Dictionary<long, float> _dictCdStartTime = [];
    readonly List<int> _listDisabledIdx = [.. Enumerable.Range(0, _SKILL_NUMBERS)];
    readonly SignalListener _signals = new();
    int _nowSP;
    float _lastQteSoundPlayTime = float.NegativeInfinity;
    Vector2 _placedFor;

    public static long GetSkillTrueId(uint in_remoteSerial, int in_id) => in_remoteSerial + in_id * 101L;

    /// <summary>Above 0 even in a battle's first step, since 0 means that nothing cools.</summary>
    static float AsStart(float time) => MathF.Max(time, float.Epsilon);

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Combat__SkillCDStart>(callBack_skillCdStart);
        _signals.Listen<Signal_Combat__SkillCDUpdate>(callBack_skillCdUpdate);
        _signals.Listen<Signal_Combat__SkillCDEnd>(callBack_skillCdEnd);
        _signals.Listen<Signal_Player__TeamActivate>(initTarget);
        _signals.Listen<Signal_World__TargetChange>(ShowPointsOf);
        _signals.Listen<Signal_Input__KeyPress>(callBack_keyPress);
        _signals.Listen<Signal_Combat__SpChange>(callBack_CombatChangeNormalSP);
        _signals.Listen<Signal_Combat__DpChange>(callBack_CombatChangeDodgeSP);
        _signals.Listen<Signal_Input__KeyRTEnable>(callBack_inputEnableRT);
        _signals.Listen<Signal_Play__Respawn>(callBack_respawn);
        _signals.Listen<Signal_Setting__PlayerControlTypeChange>(_ => initTouchControlMode());
        _signals.Listen<Signal_Setting__PlayerControlKeyChange>(initTouchControlMode);
        initTouchControlMode();
        foreach (SkillButton button in uiArrScript_skillBtn) button.Object.Active = false;
    }

    // The controls may first be shown when the team already stands.
    protected override void OnStarted()
    {
        if (Hud.Battle?.GetManualCombatTeam() is { } team)
            initTarget(team.BindTeam, team.GetStagedCombater()?.BindChar?.OwnerBuddy);
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        GLMisc.ClearUiEffect(Transform);
    }

    protected override void Update()
    {
        if (_placedFor != GameLoop.Platform.ScreenSize) initTouchControlMode();
        bool showing = !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_LevelResult)
            && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_result);
        for (int i = 0; i < _SKILL_NUMBERS; i++)
        {
            if (Bound(i) is not { } button) continue;
            if (button.Type != SkillType.Dodge) button.UpdateSkillButtonEnergy(_nowSP);
            if (i != QTE_KEY || !showing) GLMisc.SetActive(button, showing);
        }
    }

    SkillButton? Bound(int index) => _listDisabledIdx.Contains(index) ? null : uiArrScript_skillBtn[index];

    void initTouchControlMode()
    {
        _placedFor = GameLoop.Platform.ScreenSize;
        Vector2 units = GLMisc.GetUIRootSize();
        Vector2[] defaults = Singleton<GameSettingManager>.Get().PlayerControlType == 0 ? _KEY_MAP_0 : _KEY_MAP_1;
        for (int i = 0; i < _SKILL_NUMBERS; i++)
        {
            Transform holder = uiArrScript_skillBtn[i].Transform.Parent!;
            if (GLMisc.GetKeyMapPos(i) is { X: not Hud.NoPlace } pixels)
            {
                holder.LocalPosition = new Vector3(pixels * units / _placedFor, 0);
                holder.LocalScale = new Vector3(GLMisc.GetKeyMapScale(i));
            }
            else if (defaults[i] != default)
                holder.LocalPosition = new Vector3(units * new Vector2(0.5f, -0.5f) + defaults[i] * units.Y / 100, 0);
        }
    }

    void initTarget(Team? in_team, Buddy? in_buddy)
    {
        if (in_team is null || Hud.IsAnothers(in_team) || in_buddy?.BindChar.OrNull() is not { } character) return;
        DCombatTeam? team = Hud.Battle?.GetCombatTeam(in_team);
        _listDisabledIdx.Clear();
        for (int i = 0; i < _SKILL_NUMBERS; i++)
        {
            SkillButton button = uiArrScript_skillBtn[i];
            Skill? skill = character.SkillSystem.GetSelectSkillByKey(i);
            if (skill is { IsRefSkill: true } && in_buddy.EquipWear?.CoreSkill is { } core) skill.Refer(core);
            button.Object.Active = skill?.Data is not null && i != QTE_KEY;
            if (skill?.Data is null)
            {
                _listDisabledIdx.Add(i);
                continue;
            }
            button.Init(skill, in_buddy);
            _dictCdStartTime.TryAdd(button.SkillTrueId, 0);
            if (team?.GetCombater(character)?.GetCombatSkill(skill) is not { CurCD: not 0, MaxCD: > 0 } cooling) continue;
            float length = cooling.MaxCD / 1000f;
            float start = _dictCdStartTime[button.SkillTrueId] = AsStart(cooling.CurCD + GLMisc.GetFrameTime() - length);
            button.UpdateSkillButtonCdStatus(start, cooling.CurCD, length);
        }
        ShowPointsOf(character);
    }

    void ShowPointsOf(Character? character)
    {
        if (Hud.Battle?.GetCombater(character) is not { } combater) return;
        _nowSP = combater.Sp;
        ShowDp(combater.Dp);
    }

    void ShowDp(int dp)
    {
        for (int i = 0; i < _SKILL_NUMBERS; i++)
        {
            if (Bound(i) is not { Type: SkillType.Dodge } button) continue;
            button.UpdateSkillButtonEnergy(dp);
            return;
        }
    }

    void callBack_CombatChangeNormalSP(DCombater combater, int point)
    {
        if (Hud.IsOnStage(combater)) _nowSP = point;
    }

    void callBack_CombatChangeDodgeSP(DCombater dc, int in_dp)
    {
        if (Hud.IsOnStage(dc)) ShowDp(in_dp);
    }

    bool IsKnown(DCombater combater, int id, out long key) =>
        _dictCdStartTime.ContainsKey(key = GetSkillTrueId(combater.BindChar?.RemoteSerial ?? 0, id));

    void callBack_skillCdStart(DCombater in_combater, int id, float total)
    {
        if (IsKnown(in_combater, id, out long key)) _dictCdStartTime[key] = AsStart(GLMisc.GetFrameTime());
    }

    void callBack_skillCdUpdate(DCombater in_combater, int id, float total, float current)
    {
        if (!IsKnown(in_combater, id, out long key)) return;
        for (int i = 0; i < _SKILL_NUMBERS; i++)
            if (Bound(i) is { } button && button.SkillTrueId == key
                && button.UpdateSkillButtonCdStatus(_dictCdStartTime[key], current, total))
            {
                _dictCdStartTime[key] = 0;
            }
    }

    void callBack_skillCdEnd(DCombater in_combater, int id)
    {
        if (!IsKnown(in_combater, id, out long key)) return;
        foreach (SkillButton button in uiArrScript_skillBtn)
        {
            if (button.SkillTrueId != key || _dictCdStartTime[key] <= 0) continue;
            button.CdEnd();
            if (button.Type == SkillType.Normal && _nowSP >= button.Attributes.Get(SkillAttribKey.SP)) button.Flash();
        }
        _dictCdStartTime[key] = 0;
    }

    void callBack_respawn()
    {
        foreach (long key in _dictCdStartTime.Keys) _dictCdStartTime[key] = 0;
        foreach (SkillButton button in uiArrScript_skillBtn) button.CdEnd();
    }

    void callBack_inputEnableRT(bool in_enable)
    {
        SceneObject button = uiArrScript_skillBtn[QTE_KEY].Object;
        // Each broken enemy speaks for itself in every step: one that is far must not take the button from one that is near.
        bool shows = Bound(QTE_KEY) is not null && (in_enable || (button.Active && IsQteOffered()));
        if (button.Active == shows) return;
        button.Active = shows;
        if (!shows || GLMisc.GetFrameTime() - _lastQteSoundPlayTime <= _INTERVAL_QTE_SOUND) return;
        _lastQteSoundPlayTime = GLMisc.GetFrameTime();
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_Normal, "yujing_01/Play_tishi_skill");
    }

    static bool IsQteOffered()
    {
        if (Hud.Battle is not { } battle) return false;
        foreach (DCombater other in battle.GetCombaterPool())
            if (other.Valid && other.Core.InQTEScope(battle.GetManualCombater())) return true;
        return false;
    }

    void callBack_keyPress(int in_index, string in_keyStr)
    {
        if (in_index == 0 && GLMisc.FromJSButtonText(in_keyStr) is >= 0 and < _SKILL_NUMBERS and var key)
            uiArrScript_shake[key].Go();
    }
}
