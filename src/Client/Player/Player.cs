namespace Kazro.Client.Players;

/// <summary>One player as the client knows him: the signed-in one or another.</summary>
public class Player
{
    /// <summary>Seconds after which a kind of data counts as stale.</summary>
    const float _TIME_DATA_DIRTY_SECONDS = 120;
    /// <summary>Stamp of data that never gets stale.</summary>
    protected const float Pinned = float.MaxValue;

    /// <summary>When each kind of data was applied last, by <see cref="PlayerDataFlag.EnumRequestFlag"/>.</summary>
    protected readonly float[] _lastDataRefreshTime = new float[PlayerDataFlag.EnumRequestFlag.END];
    int _level = 1;

    public Player()
    {
        Array.Fill(_lastDataRefreshTime, float.MinValue);
        BuddySubSystem = new BuddySystem(this);
        PackageSubSystem = new PackageSystem(this);
        TeamSubSystem = new TeamSystem();
        ClearanceSubSystem = new ClearanceSystem(this);
        CompositeValueSubSystem = new CompositeValueSystem(this);
    }

    /// <summary>-1 until known.</summary>
    public int UserID { get; set; } = -1;
    /// <summary>The gate line that the player is on, -1 until known.</summary>
    public int LineNumber { get; set; } = -1;
    public string Name { get; set; } = "";
    /// <summary>0 male, 1 female.</summary>
    public int Sex { get; set; }
    /// <summary>Unix seconds.</summary>
    public int CreateTime { get; set; }
    public int LikeNum { get; set; }
    public bool FirstCharge { get; set; }
    /// <summary>The character trait chosen at the start; skins tell which they suit by the bit of this number.</summary>
    public int Disposition { get; set; }
    /// <summary>Strangers can't write to the player.</summary>
    public bool BlockPM { get; set; }
    /// <summary>The player was dropped from the cache: ask for him again.</summary>
    public bool Disposed { get; private set; }
    public int NetPlayerSkinId { get; set; }
    public int NetPlayerLoginTime { get; set; }
    public int NetPlayerOffTime { get; set; }
    public int TitleID { get; set; }
    /// <summary>Another player's rating, as the server tells it.</summary>
    public int OnlineCompositeValue { get; set; }
    public int Portrait_headId { get; set; }
    public int Portrait_frameId { get; set; }

    public BuddySystem BuddySubSystem { get; }
    public PackageSystem PackageSubSystem { get; }
    public TeamSystem TeamSubSystem { get; }
    public ClearanceSystem ClearanceSubSystem { get; }
    public CompositeValueSystem CompositeValueSubSystem { get; }

    public int Level => Math.Max(_level, BuddySubSystem.Main?.Level ?? 1);

    public virtual bool IsMaster() => false;

    /// <summary>Fetches the kinds of data asked for when one of them is stale, or always when forced.</summary>
    /// <param name="failed">Called in place of <paramref name="asyncGot"/> when the server didn't answer or refused.</param>
    public void AsyncRefresh(int requestMask, bool forceRequestNetData, Action<Player>? asyncGot, Action? failed = null)
    {
        if ((forceRequestNetData ? requestMask : getNetRequestDataFlag(requestMask)) == 0)
        {
            asyncGot?.Invoke(this);
            return;
        }
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl(), (body, errorOrResult) =>
            {
                if (body.RESULT == 1)
                {
                    ProtoParse_Buddy_getUserData(requestMask, body.USER_DATA, asyncGot);
                    return;
                }
                Debug.LogError("Response error: " + errorOrResult);
                failed?.Invoke();
            }, UserID, requestMask);
    }

    /// <summary>Those of the asked kinds of data that are stale.</summary>
    public int getNetRequestDataFlag(int requestMask)
    {
        var now = (float)Clock.RealTime;
        int stale = 0;
        for (int kind = 0; kind < _lastDataRefreshTime.Length; kind++)
            if ((requestMask & 1 << kind) != 0 && now - _lastDataRefreshTime[kind] > _TIME_DATA_DIRTY_SECONDS) stale |= 1 << kind;
        return stale;
    }

    /// <summary>Takes the asked sections of an answer over, as far as it has them.</summary>
    public void ProtoParse_Buddy_getUserData(int requestMask, Proto_Buddy_getUserData_userData? userData,
        Action<Player>? asyncGot)
    {
        if (userData is not null)
        {
            if (Asked(PlayerDataFlag.BaseData) && userData.SUMMARY_DATA is { } summary)
            {
                refreshData_baseInfo(summary.name, summary.level, summary.disposition, summary.buddy_create_time,
                    summary.portrait, summary.box, summary.sel_skinid, summary.loginTime, summary.offTime,
                    summary.titleId, summary.comval);
            }
            if (Asked(PlayerDataFlag.Buddy) && userData.BUDDY_LIST is { } buddies)
                refreshData_buddy(buddies, userData.CUR_BUDDYID);
            if (Asked(PlayerDataFlag.Team) && userData.TEAM_DATA is { } team) refreshData_team(team, userData.BUDDY_LIST);
            if (Asked(PlayerDataFlag.BaseDataExt) && userData.SIMPLE_DATA is { } simple)
                refreshData_baseInfoExt(simple.ability, simple.skill, simple.experience, simple.like_num);
            if (Asked(PlayerDataFlag.CompositeValue) && userData.COMPOSITE_DATA is { } positions)
                refreshData_compositeValue(positions);
            if (Asked(PlayerDataFlag.EquipItem) && userData.NEWEQUIP_DATA is { } items) refreshData_equipItem(items);
        }
        asyncGot?.Invoke(this);

        bool Asked(int kind) => (requestMask & kind) != 0;
    }

    public void refreshData_baseInfo(string name, int level, int disposition, int createTime, int portrait, int box,
        int skinId, int loginTime, int offTime,
        int titleId, int comval)
    {
        Name = name;
        Disposition = disposition;
        _level = level;
        CreateTime = createTime;
        ClearanceSubSystem.Level = level;
        Portrait_headId = portrait;
        Portrait_frameId = box;
        NetPlayerSkinId = skinId;
        NetPlayerLoginTime = loginTime;
        NetPlayerOffTime = offTime;
        TitleID = titleId;
        OnlineCompositeValue = comval;
        _lastDataRefreshTime[PlayerDataFlag.EnumRequestFlag.BaseData] = Pinned;  // who needs it fresh forces it
    }

    public void refreshData_baseInfoExt(int ability, int skill, int experience, int likeNum)
    {
        Stamp(PlayerDataFlag.EnumRequestFlag.BaseDataExt);
        LikeNum = likeNum;
        ClearanceSubSystem.SetExpValue(ability, skill, experience);
    }

    public void refreshData_buddy(ProtoData_buddyInfo[] list, int currentBuddyId)
    {
        Stamp(PlayerDataFlag.EnumRequestFlag.Buddy);
        BuddySubSystem.Refresh(list, currentBuddyId);
    }

    public void refreshData_team(ProtoData_TeamInfo teamData, ProtoData_buddyInfo[]? buddyList)
    {
        Stamp(PlayerDataFlag.EnumRequestFlag.Team);
        if (teamData.TEAM_LIST is { list: { } teams } all && buddyList is not null)
            TeamSubSystem.Init(teams, all.curTeamId, this, buddyList);
    }

    public void refreshData_compositeValue(ProtoData_CompositeValue__position[] list)
    {
        Stamp(PlayerDataFlag.EnumRequestFlag.CompositeValue);
        CompositeValueSubSystem.RefreshFromProto(list);
    }

    public void refreshData_equipItem(ProtoData_Item[] items)
    {
        Stamp(PlayerDataFlag.EnumRequestFlag.EquipItem);
        PackageSubSystem.ProtoPhrase_netPlayerItemListAppend(items);
    }

    public virtual void Dispose()
    {
        TeamSubSystem.Dispose();
        BuddySubSystem.Dispose();
        Disposed = true;
    }

    void Stamp(int kind)
    {
        if (_lastDataRefreshTime[kind] != Pinned) _lastDataRefreshTime[kind] = (float)Clock.RealTime;
    }
}
