namespace Kazro.Client.Battle;

/// <summary>What is played in a run of dungeons.</summary>
public enum EnumGroupRiskPlayType { LongLevel, BaseDefence }

/// <summary>
/// The state of a run of dungeons: its team, the chosen buffs, the base's counters, and what the last dungeon gave.
/// </summary>
public sealed partial class GroupRiskPlayManager : IDisposable
{
    const int LongLevelId = 2001, BaseDefenceId = 2002;
    const int FullBaseHp = 10, Rounds = 13, AssistSeconds = 120, BossHarm = 10;
    const int Offers = 2;

    readonly SignalListener _signals = new();
    /// <summary>In the order of their choice, each with the characters that carry it.</summary>
    readonly OrderedDictionary<GameData_LongLevelBuff, List<int>> selectBuff = [];
    readonly List<DCombater> buffCombaters = [];
    readonly List<int> _allBuffId = [], _longLevelDesign = [];
    int _currentRound;

    public GroupRiskPlayManager()
    {
        _signals.Listen<Signal_Play_GroupRisk__AttackBase>(Callback_AttackBase);
        _signals.Listen<Signal_Play_GroupRisk__RoundDecrease>(Callback_reoundDecrease);
        _signals.Listen<Signal_Play_GroupRisk__ConfirmBuff>(AddCombatBuff);
        _signals.Listen<Signal_Play_GroupRisk__AddTutorial>(AddLongLevelTutorial);
    }

    /// <summary>None before the first dungeon is over.</summary>
    public List<ProtoData_Item>? ListGotItem { get; private set; }
    public EnumGroupRiskPlayType PlayType { get; private set; }
    /// <summary>May go below 0.</summary>
    public int BaseHp { get; private set; }
    public int TotalRound { get; private set; }
    /// <summary>Seconds.</summary>
    public int AssistCD { get; private set; } = int.MaxValue;

    static DataHub Tables => Singleton<DataHub>.Get();
    static UI_LevelCounter? Counter => UIMgr.GetUI<UI_LevelCounter>(Name_UI.UI_LevelCounter);

    public void Dispose()
    {
        _signals.Dispose();
        ListGotItem = null;
    }

    public void Callback_LevelContextCreated()
    {
        ListGotItem = null;
        if (LevelSwitchMgr.GetLevelContext() is not { } run) return;
        if (run.LevelId == LongLevelId) PlayType = EnumGroupRiskPlayType.LongLevel;
        if (run.LevelId == BaseDefenceId)
        {
            PlayType = EnumGroupRiskPlayType.BaseDefence;
            BaseHp = FullBaseHp;
            TotalRound = Rounds;
            AssistCD = AssistSeconds;
            _currentRound = 0;
        }
        ClearAllBuff();
        ClearLongLevelTutorial();
    }

    /// <summary>Claims what a dungeon gives, and leads on: to the choice of a buff, or to the end of the run.</summary>
    /// <param name="b_isWin">It was the last one.</param>
    public void Proto_FinishNowDungeon(int in_leveId, int in_dungeonId, bool b_isWin)
    {
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<ProtoData_GroupRisk__getReward>(ProtoData_GroupRisk__getReward.GetUrl(), (body, text) =>
            {
                if (!Belongings.Accepted(body, text))
                {
                    RunRetry.Ask(() => Proto_FinishNowDungeon(in_leveId, in_dungeonId, b_isWin), RunRetry.SkipKey, GoOn);
                    return;
                }
                Belongings.Package.UpdateData_numIncrease(body.GET_ITEMLIST);
                ListGotItem = [.. body.GET_ITEMLIST ?? []];
                GoOn();
            }, LevelHistory.Won, in_leveId, in_dungeonId);

        void GoOn()
        {
            LevelContext? run = LevelSwitchMgr.GetLevelContext();
            if (b_isWin) LevelSwitchMgr.Proto_level_result(run, static () => LevelSwitchMgr.Open(Name_UI.UI_GroupRisk_levelEnd));
            else if (run is { IsRecordStopped: false }) LevelSwitchMgr.Open(Name_UI.UI_GroupRisk_buff);
        }
    }

    /// <summary>Two buffs that weren't chosen in this run; fewer when no more are left.</summary>
    public List<GameData_LongLevelBuff> GetAllRandomBuff()
    {
        Tables.GetDataList(out List<GameData_LongLevelBuff> rows);
        _allBuffId.Clear();
        _allBuffId.AddRange(rows.Where(row => !selectBuff.ContainsKey(row)).Select(static row => row.ID));
        List<GameData_LongLevelBuff> offers = [];
        while (offers.Count < Offers && _allBuffId.Count > 0)
        {
            int drawn = Random.Shared.Next(_allBuffId.Count);
            offers.Add(Tables.GetData<GameData_LongLevelBuff>(_allBuffId[drawn])!);
            _allBuffId.RemoveAt(drawn);
        }
        return offers;
    }

    /// <summary>Gives a chosen buff to those who stand now; who joins later goes without.</summary>
    public void AddCombatBuff(int buffId)
    {
        if (Tables.GetData<GameData_LongLevelBuff>(buffId) is not { } row) return;
        DCombatTeam? team = GetNowDCombatTeam();
        buffCombaters.Clear();
        team?.GetLongLevelBuffCombaters(buffCombaters);
        selectBuff[row] = buffCombaters.ConvertAll(static combater => combater.Data.ID);
        for (int i = 0; i < row.buffID.Length; i++)
        {
            if (row.buffID[i] <= 0) continue;
            float life = row.buffTime.ElementAtOrDefault(i) / 1000;
            foreach (DCombater combater in buffCombaters)
                combater.CreateBuff(row.buffID[i], life, combater.SnapshotCombatContext());
        }
        foreach (DCombater combater in buffCombaters)
            if (combater != team!.GetStagedCombater()) combater.ShutdownCombat();
    }

    public List<GameData_LongLevelBuff> GetBuffListByCharID(int charID) =>
        [.. selectBuff.Where(chosen => chosen.Value.Contains(charID)).Select(static chosen => chosen.Key)];

    public List<GameData_LongLevelBuff> GetBuffListByCombater(DCombater? combater) =>
        combater?.BindChar?.Data is { } row ? GetBuffListByCharID(row.ID) : [];

    /// <summary>Who falls loses his buffs; they still count as chosen.</summary>
    public void ClearCombaterBuff(DCombater? combater)
    {
        if (combater?.BindChar?.Data is not { } row) return;
        foreach (List<int> carriers in selectBuff.Values) carriers.Remove(row.ID);
    }

    public void ClearAllBuff() => selectBuff.Clear();

    public void AddLongLevelTutorial(int id)
    {
        if (id > 0 && !_longLevelDesign.Contains(id)) _longLevelDesign.Add(id);
    }

    /// <summary>The design that was chosen for a dungeon, counted from 1; 0 when there is none yet.</summary>
    public int GetLongLevelTutorial(int dungeonId) => _longLevelDesign.ElementAtOrDefault(dungeonId - 1);
    public int GetLongLevelTutorialCount() => _longLevelDesign.Count;
    public void ClearLongLevelTutorial() => _longLevelDesign.Clear();

    void Callback_AttackBase(Character? in_char)
    {
        if (in_char?.Data is not { } row) return;
        BaseHp -= (TagEnum)row.type switch { TagEnum.Monster or TagEnum.MonsterElite => 1, TagEnum.BOSS => BossHarm, _ => 0 };
        Counter?.Callback_refreshBaseHP(BaseHp);
        Signals.Find<Signal_Level__BaseAttacked>()?.Invoke(BaseHp);
    }

    void Callback_reoundDecrease()
    {
        if (_currentRound >= TotalRound) return;
        _currentRound++;
        Counter?.Callback_refreshRound(_currentRound, TotalRound);
    }
}
