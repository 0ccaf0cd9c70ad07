namespace Kazro.Client.Ui;

/// <summary>
/// While the game waits for the server nothing takes input, and when that lasts longer a ring of dots turns. Every answer,
/// error or given-up request is announced, so the block always ends.
/// </summary>
public sealed class WaitNetShowMgr : Component
{
    const int NUMBER_DOT_ICON = 8;
    const float TIME_ICON_SWITCH_INTERVAL = 0.1f;
    const float _TIME_SHOW_DELAY = 1.5f, _TIME_HIDE_DELAY = 0, _TIME_WAIT_MESSAGE_TIME_OUT = float.MaxValue;

    /// <summary>Covers the screen and takes all touches.</summary>
    public SceneObject uiObj_allContent;
    /// <summary>What can be seen of it.</summary>
    public SceneObject uiObj_showContent;
    public Sprite[] uiArrSprite_dot = [];

    int _msgCounter;
    float _lastMsgSendTime, _prepareHideTime;
    int _nowHighlightIconIdx;
    float _lastHighlightIconSwitchTime;

    static float Now => (float)Clock.RealTime;

    public bool IsEnable() => uiObj_allContent != null && uiObj_allContent.Active;

    /// <summary>The game waits for the server: keys and pads do nothing either.</summary>
    public static bool BlocksInput => SceneSingleton<WaitNetShowMgr>.Get()?.IsEnable() == true;

    /// <summary>A request of the player's is on its way, waits for its turn, or is one that he is asked about.</summary>
    public static bool IsWaiting => IsWanted() && Online.Owes(Counts);

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    // Also before it is sent: what the game fetches by itself may be slow.
    bool IsOwed => _msgCounter > 0 || IsWaiting && !Online.Asks;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_Net__HttpRequest>(callBack_request);
        Signals.Subscribe<Signal_Net__HttpResponse>(callBack_response);
        HideAll();
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_Net__HttpRequest>(callBack_request);
        Signals.Unsubscribe<Signal_Net__HttpResponse>(callBack_response);
        HideAll();
    }

    // Progress of tutorials is saved beside what the player does.
    static bool Counts(string url) => url.Length > 0 && !url.Contains(Proto_Tutorial__set.GetUrl());

    // Not while a battle runs: it goes on whatever the server does.
    static bool IsWanted() => GLMisc.InCity()
        || !SceneSingleton<DCombatFramePlayer>.Valid()
        || LevelSwitchMgr.GetLevelContext() is not { IsRecordStopped: false }
        || SceneSingleton<DCombatFramePlayer>.Get()!.Paused;

    void callBack_request(string in_httpUrl)
    {
        if (!IsWanted()) HideAll();
        else if (Counts(in_httpUrl))
        {
            _msgCounter++;
            _lastMsgSendTime = Now;
            _prepareHideTime = 0;
        }
    }

    void callBack_response(bool in_success, string in_httpUrl)
    {
        if (!IsWanted()) HideAll();
        else if (Counts(in_httpUrl))
        {
            _msgCounter = Math.Max(0, _msgCounter - 1);
            if (_msgCounter == 0) _prepareHideTime = Now;
        }
    }

    void HideAll()
    {
        _prepareHideTime = 0;
        _msgCounter = 0;
        Block(false);
    }

    void Block(bool block)
    {
        if (uiObj_allContent != null) uiObj_allContent.Active = block;
        Interface.TakesKeys = !block;
    }

    protected override void Update()
    {
        if (_prepareHideTime > 0 && Now - _prepareHideTime > _TIME_HIDE_DELAY && !IsOwed)
        {
            HideAll();
            return;
        }
        if (!IsEnable())
        {
            if (!IsOwed) return;
            if (_msgCounter == 0) _lastMsgSendTime = Now;  // he waits from now on, though it isn't sent yet
            uiObj_showContent.Active = false;
            Block(true);
            return;
        }
        if (!IsOwed)
        {
            HideAll();  // given up before it was sent
            return;
        }
        float waited = _lastMsgSendTime > 0 ? Now - _lastMsgSendTime : 0;
        if (waited > _TIME_SHOW_DELAY)
            uiObj_showContent.Active = !UIMgr.IsAnyOpenOrAwaited(static screen => screen.ShowsWaiting);
        if (waited > _TIME_WAIT_MESSAGE_TIME_OUT)
        {
            _lastMsgSendTime = 0;
            HideAll();
            UI_FloatText.Tell(Name_FloatText.NetTimeout);
            return;
        }
        TurnDots();
    }

    void TurnDots()
    {
        if (Now - _lastHighlightIconSwitchTime <= TIME_ICON_SWITCH_INTERVAL) return;
        _lastHighlightIconSwitchTime = Now;
        _nowHighlightIconIdx = (_nowHighlightIconIdx + 1) % NUMBER_DOT_ICON;
        GLMisc.LightDot(uiArrSprite_dot, _nowHighlightIconIdx);
    }
}
