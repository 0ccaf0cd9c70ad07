namespace Kazro.Client.App;

/// <summary>
/// Signs the platform's account in to the chosen server, then loads all that the client must know of it: a chain of
/// requests, each sent when the one before was accepted. A refusal anywhere ends the login.
/// </summary>
public static partial class LoginProcess
{
    /// <summary>The world in which new players make their character.</summary>
    public const int FIRST_SCENE = 4;
    const int PrologueWorld = 31;
    const int Succeeded = 1;

    // How far the account is, as the login answer says. 0 and 1 are before the prologue.
    const int NewAccount = 0, NoCharacter = 2, Ready = 3;

    static Action<int>? _finishAction;
    static bool _started;
    static int _playerNewbieStatus = Ready;
    /// <summary>Counts logins, so that nothing left of an old one goes on in a new one.</summary>
    static int _login;

    static int _answered;

    /// <summary>How much of what must be known has come, 0 to 1.</summary>
    public static float Progress => (float)_answered / (TableSteps.Length + AccountSteps.Length);

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>Ignored while a login runs.</summary>
    /// <param name="finishAction">Gets 1, or why the login failed; it is for him to tell the player.</param>
    public static void Start(KZMain.AccountInfo info, int serverId, Action<int> finishAction)
    {
        if (_started) return;
        _started = true;
        _login++;
        _answered = 0;
        _finishAction = finishAction;
        Signals.Subscribe<Signal_Login__Success>(Callback_LoginSuccess);
        Signals.Subscribe<Signal_Login__Fail>(Callback_LoginFail);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LoginShow);
        string url = Proto_login.GetUrl(
            info.channelId, info.subChannelId, info.platformUid, info.language, info.market, info.deviceOS, info.udid,
            SceneSingleton<KZMain>.Get()!.PushToken, serverId);
        Ask<Proto_login>(url, TakeLogin, () => Run(TableSteps, EnterByStatus), info.extraParams,
            GameLoop.Platform.Application.Version);
    }

    /// <summary>Goes on when a new player has made his character.</summary>
    public static void Continue(Action<int> finishAction)
    {
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = false;
        _finishAction = finishAction;
        Run(AccountSteps, Complete);
    }

    /// <summary>Forgets the login that runs.</summary>
    public static void Reset()
    {
        _started = false;
        _login++;
        _finishAction = null;
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = true;
        Signals.Unsubscribe<Signal_Login__Success>(Callback_LoginSuccess);
        Signals.Unsubscribe<Signal_Login__Fail>(Callback_LoginFail);
    }

    /// <summary>Tells the server that the login is complete or that a day has begun; goes on whatever it answers.</summary>
    public static void Proto__GeneralCallServerAfterLoginAndCrossDay(Action? action) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto__GeneralCallServerAfterLoginAndCrossDay>(
            Net.Proto__GeneralCallServerAfterLoginAndCrossDay.GetUrl(), (_, _) => action?.Invoke());

    /// <summary>Runs steps one after the other. Each calls what it is given when it was accepted.</summary>
    static void Run(Action<Action>[] steps, Action end, int index = 0)
    {
        if (index == steps.Length)
        {
            end();
            return;
        }
        int login = _login;
        steps[index](() =>
        {
            if (login != _login) return;
            _answered++;
            Run(steps, end, index + 1);
        });
    }

    /// <summary>Sends a request of the chain.</summary>
    static void Ask<T>(string url, Action<T> take, Action next, params object[] formArgs) where T : Proto_Base, new() =>
        ServerRequest.Send<T>(true, url, body =>
        {
            take(body);
            next();
        }, formArgs);

    static void TakeLogin(Proto_login answer)
    {
        KZMain main = SceneSingleton<KZMain>.Get()!;
        SessionVarify.SetSession(answer.SESSION_ID);
        Master.SessionID = answer.SESSION_ID;
        Master.UserID = answer.USER_ID;
        GlobalConfig.SetStr(GlobalConfigKey.GLOBAL_CONFIG_WEB_URL, answer.WEB_URL);
        GlobalConfig.SetStr(GlobalConfigKey.GLOBAL_CONFIG_GACHA_BANNER_URL, answer.GACHA_BANNER_URL);
        SceneSingleton<ChannelSDKBridge>.Get()!._channelData = answer.PLATFORM_DATA;
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        if (answer.STATUS == NewAccount) cache.Init();
        cache.Save(main.LocalSI);
        SessionVarify.SetToken(answer.ACCESS_TOKEN_REGEN);
        Master.NetToken = answer.ACCESS_TOKEN_REGEN;
        _playerNewbieStatus = answer.STATUS;
        SceneSingleton<UIComponentPoolMgr>.Get()?.Init();
        GLMisc.Init();
    }

    static void EnterByStatus()
    {
        switch (_playerNewbieStatus)
        {
            case Ready:
                Run(AccountSteps, Complete);
                break;
            case NoCharacter:
                SceneSingleton<WorldSceneMgr>.Get()?.LoadWorld(FIRST_SCENE);
                SceneSingleton<BankAudioMgr>.Get()?.PlayFunc("mute/Mute_club");
                break;
            default:
                Run([GetAccount, GetBuddies], () =>
                {
                    Singleton<GameOnlineManager>.Get().RetryHttpRequest = true;
                    SceneSingleton<WorldSceneMgr>.Get()?.LoadWorld(PrologueWorld);
                });
                break;
        }
    }

    static void Complete()
    {
        Proto__GeneralCallServerAfterLoginAndCrossDay(null);
        HintObject__TaskDeleRewardPosted.Proto_getPostedList(null);
        HintObject__TaskDeleRewardAccepted.Proto_getAcceptedList(null);
        Signals.Find<Signal_Task__CheckAutoComplete>()?.Invoke();
        Signals.Find<Signal_Login__Success>()?.Invoke();
        CreateGateConnect(0);
    }

    static void Callback_LoginSuccess()
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_LoginShow);
        _finishAction?.Invoke(Succeeded);
        Reset();
        ForgetLastPlayer();
        CompositeValueNotify.ResetValue();
        CompositeValueNotify.UpdateValue();
    }

    /// <summary>What one account has chosen and seen says nothing about the next.</summary>
    static void ForgetLastPlayer()
    {
        PopUpUI.Forget();
        UI_TaskCompass.Forget();
        UI_AutoMove.AutoMove = false;
        UI_Character_equipGem_setting.Forget();
        UI_TradeFilter.ResetParam();
        UI_Guild.ListRequestedGuildId.Clear();
        HintObject_Guild__newMemberOrBossOpen.RemoveRedDot();
    }

    static void Callback_LoginFail(int result, string reason)
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_LoginShow);
        Debug.LogError("Login Error :" + reason);
        Singleton<GameOnlineManager>.Get().Reset();
        _finishAction?.Invoke(result);
        Reset();
    }
}
