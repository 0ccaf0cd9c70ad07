namespace Kazro.Client.Players;

/// <summary>A player's rank. The server decides it; the signed-in player's challenges are watched here.</summary>
public sealed class ClearanceSystem(Player owner)
{
    const int PrescribedTeam = 0;
    /// <summary>Code of a report that was not sent, since one about the same exam is under way.</summary>
    const int NotSent = 0;
    const float SecondsAfterLoad = 5;

    static readonly (EnumClearanceChallengeType Challenge, int Star)[] _starTypes =
    [
        (EnumClearanceChallengeType.PlayerParry, 1),
        (EnumClearanceChallengeType.PlayerTeamDead, 2),
        (EnumClearanceChallengeType.PlayerBeHit, 3),
        (EnumClearanceChallengeType.PlayerCombo, 4),
        (EnumClearanceChallengeType.LevelClearTime, 5),
        (EnumClearanceChallengeType.PlayerDamageInSec, 7),
        (EnumClearanceChallengeType.PlayerBePunchBack, 8),
        (EnumClearanceChallengeType.PlayerUseOugiSkill, 10),
        (EnumClearanceChallengeType.PlayerBeHitByTrap, 12),
        (EnumClearanceChallengeType.KillEnemyInSec, 14),
        (EnumClearanceChallengeType.PlayerHitWithFly, 13),
    ];

    readonly Dictionary<int, int> _dictExperenceChallengeProgress = [];
    readonly List<int> _listCompletedChallenge = [];
    /// <summary>Challenges of which the player is still to be told.</summary>
    readonly List<int> _listNotifyEndChallenge = [];
    /// <summary>Challenges reported as done and not confirmed; they aren't reported again before the next sign-in.</summary>
    readonly List<int> _nowRequestCompleteClearanceId = [];
    readonly List<int> _listLevelRewardGot = [];
    readonly List<int> _listLevelClearRewardGot = [];
    readonly List<int> _listChallengeScoreGot = [];
    int _level = 1;

    public Player OwnerPlayer { get; } = owner;
    public int AbilityExp { get; private set; }
    public int SkillExp { get; private set; }
    public int ExperenceExp { get; private set; }
    public int Exp => AbilityExp + SkillExp + ExperenceExp;
    /// <summary>This week's reward has been taken.</summary>
    public bool SalaryGot { get; private set; }
    /// <summary>The exam about to be played.</summary>
    public GameData_ClearanceChallenge? NowLevelCCData;
    /// <summary>The team that the exam prescribes.</summary>
    public Team? NowChallengeTeam { get; set; }

    public int Level
    {
        get => _level;
        set
        {
            if (value > Math.Max(_level, 1) && OwnerPlayer.IsMaster())
            {
                HintObject_Activity.ClearanceLevelUp(_level, value);
                ((MasterPlayer)OwnerPlayer).StartStaminiaLoopCheck(0);
            }
            _level = value;
        }
    }

    /// <summary>Takes the rank, and the state of the challenges when the answer has it.</summary>
    /// <param name="in_firstTime">At the sign-in, when what is done is no news.</param>
    public void ProtoParse_ClearanceList(ProtoData_ClearanceList? in_protoData, ProtoData_ClearanceListLevelData[]? in_protoList,
        bool in_firstTime)
    {
        int before = Exp;
        if (in_protoData is not null)
        {
            Level = in_protoData.level;
            SetExpValue(in_protoData.ability, in_protoData.skill, in_protoData.experience);
            SalaryGot = in_protoData.weekRewardTime > 0;
        }
        if (Exp != before) Signals.Find<Signal_Player__ClearanceExpChange>()?.Invoke(before, Exp);
        if (in_protoList is null) return;

        int[] completedBefore = [.. _listCompletedChallenge];
        _listCompletedChallenge.Clear();
        _dictExperenceChallengeProgress.Clear();
        _listLevelRewardGot.Clear();
        _listLevelClearRewardGot.Clear();
        _listChallengeScoreGot.Clear();
        UpdateData_levelRewardGot(1);  // the first rank has none
        foreach (ProtoData_ClearanceListLevelData? level in in_protoList)
        {
            if (level is null) continue;
            if (level.rwd == 1) UpdateData_levelRewardGot(level.level);
            if (level.allRwd == 1) UpdateData_clearRewardGot(level.level);
            foreach (ProtoData_ClearanceListLevel? challenge in level.arr ?? [])
                if (challenge is not null) TakeChallenge(challenge);
        }
        if (!in_firstTime) _listNotifyEndChallenge.AddRange(_listCompletedChallenge.Except(completedBefore));
        Singleton<ClearanceChallengeManager>.Get().UpdateClearanceChallenge(Level, _listCompletedChallenge,
            _dictExperenceChallengeProgress);
    }

    public void SetExpValue(int in_abilityExp, int in_skillExp, int in_experanceExp)
    {
        AbilityExp = in_abilityExp;
        SkillExp = in_skillExp;
        ExperenceExp = in_experanceExp;
    }

    public EnumClearanceChallengeStatus_client GetChallengeStatus(int in_id) => _listCompletedChallenge.Contains(in_id)
        ? EnumClearanceChallengeStatus_client.Completed : EnumClearanceChallengeStatus_client.NotComplete;

    public bool IsChallengeScoreGot(int in_challengeId) => _listChallengeScoreGot.Contains(in_challengeId);
    public bool IsLevelRewardGot(int in_level) => _listLevelRewardGot.Contains(in_level);
    public bool IsClearRewardGot(int in_level) => _listLevelClearRewardGot.Contains(in_level);

    public bool IsAnyChallengeCompleteButRewardNotGot() =>
        _listCompletedChallenge.Exists(id => !IsChallengeScoreGot(id) && RowOf(id) is { } row && Level >= row.openLevel);

    /// <summary>A challenge other than of ability is done: that one, or any for 0.</summary>
    public bool Practice_Done_Condition(int in_id) => _listCompletedChallenge.Exists(id =>
        (in_id == 0 || id == in_id) && RowOf(id) is { } row && row.mainType != (int)EnumClearanceChallengeGroup.Ability);

    public void UpdateData_levelRewardGot(int in_level) => AddOnce(_listLevelRewardGot, in_level);
    public void UpdateData_clearRewardGot(int in_level) => AddOnce(_listLevelClearRewardGot, in_level);

    public void Proto_ClearanceAbilityFinish(int in_id, int in_param0, int in_param1, int in_value)
    {
        if (!AddOnce(_nowRequestCompleteClearanceId, in_id)) return;
        ServerRequest.Send<Proto_ClearanceAbilityFinish>(Net.Proto_ClearanceAbilityFinish.GetUrl(), body =>
        {
            processClearanceFinishOrUpdate(body.DATA, body.LIST);
            _nowRequestCompleteClearanceId.Remove(in_id);
        }, in_id, in_param0, in_param1, in_value);
    }

    /// <param name="in_action">Gets the answer's result, or 0 when the same exam is being reported already.</param>
    public void Proto_ClearanceSkillFinish(int in_id, int in_param0, int in_param1, int in_value, Action<int>? in_action)
    {
        if (!AddOnce(_nowRequestCompleteClearanceId, in_id))
        {
            in_action?.Invoke(NotSent);
            return;
        }
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_ClearanceSkillFinish>(Net.Proto_ClearanceSkillFinish.GetUrl(), (body, errorOrResult) =>
            {
                _nowRequestCompleteClearanceId.Remove(in_id);  // also after a failure: the exam can be taken again
                if (body.RESULT == 1) processClearanceFinishOrUpdate(body.DATA, body.LIST);
                else Debug.LogError("Response error: " + errorOrResult);
                in_action?.Invoke(body.RESULT);
            }, in_id, in_param0, in_param1, in_value);
    }

    /// <summary>Adds to what a challenge counts. The ids are those of all challenges that count the same.</summary>
    public void Proto_ClearanceExperenceUpdateOrFinish(List<int> in_ids, int in_param0, int in_param1, int add) =>
        ServerRequest.Send<Proto_ClearanceExperenceUpdateOrFinish>(Net.Proto_ClearanceExperenceUpdateOrFinish.GetUrl(), body =>
        {
            if (body.LIST is null) Singleton<ClearanceChallengeManager>.Get().UpdateData_experenceProgress(in_ids, body.COUNT);
            processClearanceFinishOrUpdate(body.DATA, body.LIST);
        }, in_ids, in_param0, in_param1, add);

    /// <summary>Takes this week's reward.</summary>
    public void Proto_ClearanceGetReward(Action? in_action) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_ClearanceGetSalary>(Proto_ClearanceGetSalary.GetUrl(), (body, _) =>
        {
            if (body.RESULT is not (1 or Code.LimitReached)) return;
            SalaryGot = true;
            if (body.RESULT == Code.LimitReached)
            {
                UI_PopConfirm.Tell(Localization.Get("Code_ClearanceSystem__salaryGot"));
                return;
            }
            Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numIncrease(body.GET_ITEMLIST);
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ItemReward);
            UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get("UI_ItemReward__title"), body.GET_ITEMLIST);
            Signals.Find<Signal_Player__GotSalary>()?.Invoke();
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            in_action?.Invoke();
        });

    /// <summary>An exam begins: its own team fights, if it has one.</summary>
    public void GoChallengeLevel(int in_levelId)
    {
        if (NowLevelCCData is { teamType: PrescribedTeam } exam) NowChallengeTeam = GLMisc.GetTeamByClearanceData(exam);
    }

    public void OutChallengeLevel()
    {
        if (NowChallengeTeam is null) return;
        Singleton<PlayerManager>.Get().Master.TeamSubSystem.RemoveTeam(NowChallengeTeam);
        NowChallengeTeam.Dispose();
        NowChallengeTeam = null;
    }

    /// <summary>The star condition that measures what a challenge counts, or the other way round; -1 for none.</summary>
    public static int TypeConvert(int in_from, bool in_CCtoBI)
    {
        foreach ((EnumClearanceChallengeType challenge, int star) in _starTypes)
            if (in_from == (in_CCtoBI ? (int)challenge : star)) return in_CCtoBI ? star : (int)challenge;
        return -1;
    }

    /// <summary>Tells the player of his completed challenges, one after the other, once he has arrived in the city.</summary>
    public void UpdateMe()
    {
        // What he pays for a level may complete one: on the way there he would miss it.
        if (_listNotifyEndChallenge.Count == 0 || !SceneSingleton<UIMgr>.Valid() || Clock.SinceLoad < SecondsAfterLoad
            || !GLMisc.IsNowAtCity() || !SceneSingleton<WorldSceneMgr>.Get()!.CanLoadWorld())
        {
            return;
        }
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ClearanceNotify)
            || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ClearanceLevelUp))
        {
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ClearanceNotify);
        UIMgr.CmdUI<UICmd_UI_ClearanceNotify__SetContent>.Send(_listNotifyEndChallenge[0]);
        _listNotifyEndChallenge.RemoveAt(0);
    }

    void processClearanceFinishOrUpdate(ProtoData_ClearanceList? in_protoData, ProtoData_ClearanceListLevelData[]? in_protoList)
    {
        if (in_protoData is null || in_protoList is null) return;
        ProtoParse_ClearanceList(in_protoData, in_protoList, false);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();  // points wait, or the rank's reward
        if (SceneSingleton<UIMgr>.Valid()) UIMgr.CmdUI<UICmd_UI_Clearance__Refresh>.Send();
    }

    void TakeChallenge(ProtoData_ClearanceListLevel challenge)
    {
        if ((EnumClearanceChallengeStatus_server)challenge.s is EnumClearanceChallengeStatus_server.READY_FINISH
            or EnumClearanceChallengeStatus_server.FINISH)
        {
            AddOnce(_listCompletedChallenge, challenge.id);
        }
        else if (challenge.c > 0) _dictExperenceChallengeProgress.TryAdd(challenge.id, challenge.c);
        if (challenge.f == 1) _listChallengeScoreGot.Add(challenge.id);
    }

    static bool AddOnce(List<int> list, int value)
    {
        if (list.Contains(value)) return false;
        list.Add(value);
        return true;
    }

    static GameData_ClearanceChallenge? RowOf(int id) => Singleton<DataHub>.Get().GetData<GameData_ClearanceChallenge>(id);
}
