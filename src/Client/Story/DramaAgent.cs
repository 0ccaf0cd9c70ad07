namespace Kazro.Client.Story;

/// <summary>
/// Plays a story scene or a tutorial. Its requests can be collected and sent together. Whatever a tree switches off it
/// must switch on again itself: only camera, skipping, names over heads and bubbles are put right for it.
/// </summary>
public partial class DramaAgent : StoryAgent
{
    static int _hideBubbleCount;

    /// <summary>While above 0, the bubbles of the city's people stay hidden.</summary>
    public static int HideBubbleCount => _hideBubbleCount;
    /// <summary>The pool that the next draw takes, 0 for the one chosen.</summary>
    public static int FixTutorialGachaPool { get; set; }
    /// <summary>False while a story has hidden the interface.</summary>
    public static bool NowUiManualShowStatus { get; private set; } = true;

    string _batchHttpRequestToken = "";
    int _fixTutorialGachaPool;
    int _selfHideBubbleCount;
    /// <summary>What this story has taken from the player and not given back yet.</summary>
    bool _hidesScreens, _cutsPlayer;

    /// <summary>Free for the trees.</summary>
    public int RandomNumber02 { get; set; }
    public int RandomNumber03 { get; set; }

    /// <summary>Skipping its lines, the player doesn't want to wait for the rest either; other stories keep their pace.</summary>
    protected override bool IsInHurry => UI_Dialog.EnableAutoSkipDialog && HasSpoken;

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    public static void SetUiManualStatus(bool in_show) => NowUiManualShowStatus = in_show;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_Net__HttpResponse>(callBack_httpResponse);
        Signals.Subscribe<Signal_EffectDestroy>(callBack_effectDestroy);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_Net__HttpResponse>(callBack_httpResponse);
        Signals.Unsubscribe<Signal_EffectDestroy>(callBack_effectDestroy);
        if (_end) return;
        // Cut off by a change of worlds: the next story must not skip its lines, nor bubbles and interface stay away.
        Restore();
        if (_hidesScreens) UI_setShow(true);
    }

    protected override void Update()
    {
        if (_end) return;
        MoveCamera();
        CheckPause();
        if (WaitNetShowMgr.BlocksInput) return;
        Online.SetCurrentBatchHttpRequest(_batchHttpRequestToken);
        try
        {
            if (RunTree() is not TreeStatus.Running and var status) End(status);
        }
        finally
        {
            Online.SetCurrentBatchHttpRequest("");
        }
    }

    void End(TreeStatus status)
    {
        _end = true;
        if (status != TreeStatus.Success) GiveBack();
        Restore();
        // What follows the story is no part of its batch, which is gone.
        Online.SetCurrentBatchHttpRequest("");
        RaiseEnd(this);
    }

    /// <summary>A tree that breaks off midway has not come to the steps in which it does this itself.</summary>
    void GiveBack()
    {
        if (!_hidesScreens && !_cutsPlayer) return;
        Debug.LogError($"The story {TreeName} has broken off");
        UI_setShow(true);
        Cut_off_player_control(false);
        Control_switchVirtual(true);
    }

    void Restore()
    {
        DropBatch();
        ReturnCamera();
        Game_Pause(false);
        if (_fixTutorialGachaPool != 0) FixTutorialGachaPool = 0;
        _hideBubbleCount = Math.Max(_hideBubbleCount - _selfHideBubbleCount, 0);
        _selfHideBubbleCount = 0;
        UI_Dialog.EnableAutoSkipDialog = false;
        SceneSingleton<UIPlayerNameMgr>.Get()?.ShowName();
    }

    void DropBatch()
    {
        if (_batchHttpRequestToken.Length > 0) Online.DestroyBatchHttpRequest(_batchHttpRequestToken);
        _batchHttpRequestToken = "";
    }

    /// <summary>Collects the story's requests from the next tick on.</summary>
    public void Start_BT_Record(string record_name)
    {
        DropBatch();
        _batchHttpRequestToken = Online.CreateBatchHttpRequest(record_name);
        Online.SetCurrentBatchHttpRequest(_batchHttpRequestToken);
    }

    /// <summary>Sends them and waits for the answers.</summary>
    public TreeStatus Submit_BT_Record()
    {
        if (_batchHttpRequestToken.Length == 0) return TreeStatus.Success;
        if (Online.IsBatchHttpRequestSubmitted(_batchHttpRequestToken))
        {
            _batchHttpRequestToken = "";
            return TreeStatus.Success;
        }
        Online.SubmitBatchHttpRequest(_batchHttpRequestToken);
        return TreeStatus.Running;
    }
}
