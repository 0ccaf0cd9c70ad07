namespace Kazro.Client.Players;

/// <summary>The signed-in player.</summary>
public sealed class MasterPlayer : Player
{
    int _gem, _gold, _rmbGem, _stamina, _maxStaminia, _friendPoint, _talentPoint, _spiritPoint;

    public MasterPlayer() => Array.Fill(_lastDataRefreshTime, Pinned);  // the server's answers keep him current

    public string SessionID { get; set; } = "";
    public string NetToken { get; set; } = "";

    public int Gem
    {
        get => _gem;
        set => Set(ref _gem, value, "gem", static num => Signals.Find<Signal_Player__MasterDataChangeGem>()?.Invoke(num));
    }
    public int Gold
    {
        get => _gold;
        set => Set(ref _gold, value, "gold", static num => Signals.Find<Signal_Player__MasterDataChangeGold>()?.Invoke(num));
    }
    public int RmbGem
    {
        get => _rmbGem;
        set =>
            Set(ref _rmbGem, value, "rmbGem", static num => Signals.Find<Signal_Player__MasterDataChangeRmbGem>()?.Invoke(num));
    }
    public int FriendPoint
    {
        get => _friendPoint;
        set => Set(ref _friendPoint, value, "friendPoint",
            static num => Signals.Find<Signal_Player__MasterDataChangeFriendPoint>()?.Invoke(num));
    }
    public int TalentPoint
    {
        get => _talentPoint;
        set => Set(ref _talentPoint, value, "talentPoint",
            static num => Signals.Find<Signal_Player__MasterDataChangeTalentPoint>()?.Invoke(num));
    }
    public int SpiritPoint
    {
        get => _spiritPoint;
        set => Set(ref _spiritPoint, value, "spiritPoint",
            static num => Signals.Find<Signal_Player__MasterDataChangeSpiritPoint>()?.Invoke(num));
    }

    public int Stamina
    {
        get => _stamina;
        set
        {
            if (value < 0)
            {
                Debug.LogError($"error stamina num: {value}");
                return;
            }
            if (value != _stamina) Signals.Find<Signal_Player__MasterDataChangeStamina>()?.Invoke(value, _stamina);
            if (value < _stamina && StaminiaAddTime == 0 && value < _maxStaminia) StartStaminiaLoopCheck(0);
            if (_maxStaminia > 0 && value >= _maxStaminia) StaminiaAddTime = 0;
            _stamina = value;
        }
    }

    /// <summary>0 until the server has told it.</summary>
    public int MaxStaminia
    {
        get => _maxStaminia;
        set
        {
            if (_maxStaminia != 0 && value != _maxStaminia && StaminiaAddTime == 0 && _stamina < value) StartStaminiaLoopCheck(0);
            _maxStaminia = value;
            Signals.Find<Signal_Player__MasterDataChangeStamina>()?.Invoke(_stamina, _stamina);
        }
    }

    /// <summary>Server time of the next look at the stamina, in Unix seconds; 0 when none is due.</summary>
    public long StaminiaAddTime { get; private set; }

    public override bool IsMaster() => true;

    /// <summary>Asks the server for the stamina after a while, and goes on doing so until it is full.</summary>
    public void StartStaminiaLoopCheck(float in_intervalTime)
    {
        GameTimer.Clear(GameTimer.TIMER_STAMINIA, true);
        GameTimer.Create(GameTimer.TIMER_STAMINIA, in_intervalTime, LookAtClock, proto_checkstamina);

        // While the computer sleeps, the timer stands still.
        void LookAtClock(float elapsed, float step)
        {
            if (StaminiaAddTime > 0 && Singleton<GameOnlineManager>.Get().ApiServerTimeSec > StaminiaAddTime)
                StartStaminiaLoopCheck(0);
        }
    }

    public void proto_checkstamina()
    {
        StaminiaAddTime = 0;
        ServerRequest.Send<Proto_checkstamina>(Proto_checkstamina.GetUrl(), body =>
        {
            if (body.STAMINA_DATA is not { } data) return;
            if (data.nextTime != 0)
            {
                int delay = Math.Max((int)(data.nextTime - body.CURRENT_TIME / 1000), 1) + 1;
                StaminiaAddTime = Singleton<GameOnlineManager>.Get().ApiServerTimeSec + delay;
                StartStaminiaLoopCheck(delay);
            }
            MaxStaminia = data.maxStamina;
            Stamina = data.curStamina;
        });
    }

    public void Proto_BuddySystem_unlock(int buddyId) =>
        ServerRequest.Send<Proto_Buddy_unlockBuddy>(Proto_Buddy_unlockBuddy.GetUrl(),
            static _ => PackageSystem.Proto_regetPlayerBuddyInfo(null), buddyId);

    public void Proto_TeamSystem_setCaption(int id) =>
        ServerRequest.Send<Proto_Team_SelectTeamLeadeer>(Proto_Team_SelectTeamLeadeer.GetUrl(),
            _ => TeamSubSystem.Current?.SetCaptain(id), id);

    public void Proto_TeamSystem_addBuddy(int pos, int buddyID) =>
        ServerRequest.Send<Proto_Team_AddToTeam>(Proto_Team_AddToTeam.GetUrl(),
            _ => TeamSubSystem.Current?.AddBuddy(pos, BuddySubSystem.GetBuddy(buddyID)), buddyID);

    /// <summary>Adds a buddy to the seat that the server chooses.</summary>
    public void Proto_TeamSystem_addBuddy(int buddyID) =>
        ServerRequest.Send<Proto_Team_AddToTeam>(Proto_Team_AddToTeam.GetUrl(), _ => GetAll(), buddyID);

    public void Proto_TeamSystem_removeBuddy(int buddyID) =>
        ServerRequest.Send<Proto_Team_DelToTeam>(Proto_Team_DelToTeam.GetUrl(),
            _ => TeamSubSystem.Current?.RemoveBuddy(buddyID), buddyID);

    /// <summary>Fetches the teams again.</summary>
    public void GetAll() =>
        ServerRequest.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl(),
            body => TeamSubSystem.Init(body.LIST, body.CURRENT, null, null));

    // The signal comes before the value is stored: its listeners compare the new one with the old.
    static void Set(ref int counter, int value, string name, Action<int> raise)
    {
        if (value < 0)
        {
            Debug.LogError($"error {name} num: {value}");
            return;
        }
        if (value != counter) raise(value);
        counter = value;
    }
}
