namespace Kazro.Client.Ui;

/// <summary>
/// Chooses the task step that the player is led to in the city, and knows where that is. It shows nothing itself. The choice
/// outlives the screen.
/// </summary>
public sealed class UI_TaskCompass : UIBase
{
    const float _TIME_UPDATE_INTERVAL = 1;
    const int None = -1;

    /// <summary>The player has chosen himself, be it nothing.</summary>
    static bool _manualSetTrace;

    public SceneObject uiObj_uiNode;

    WorldMarker? _nowTraceMarker;
    float _lastUpdateTime;

    /// <summary>The traced step, -1 for none.</summary>
    public static int NowTraceUniId { get; private set; } = None;
    /// <summary>Where the traced step leads in this world.</summary>
    public WorldMarker? NowTraceMarker => _nowTraceMarker.OrNull();

    /// <summary>The player chooses a step, or -1 for none.</summary>
    public static void SetTrace(int in_uniId)
    {
        NowTraceUniId = in_uniId;
        _manualSetTrace = true;
    }

    /// <summary>From now on the most important step is traced again.</summary>
    public static void Forget()
    {
        NowTraceUniId = None;
        _manualSetTrace = false;
    }

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaskCompass__Refresh)refreshTraceStep);

    public override void Init()
    {
        base.Init();
        _lastUpdateTime = 0;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiObj_uiNode.Active = false;
    }

    protected override void Update()
    {
        base.Update();
        if (Now - _lastUpdateTime <= _TIME_UPDATE_INTERVAL) return;
        _lastUpdateTime = Now;
        refreshTraceStep();
    }

    void refreshTraceStep()
    {
        List<int> steps = Singleton<TaskManager>.Get().GetLocalProcessingStepNotReadyToComplete();
        if (NowTraceUniId > 0 && !steps.Contains(NowTraceUniId)) Forget();
        if (!_manualSetTrace)
        {
            int best = GLMisc.GetTaskDataByUniID(NowTraceUniId)?.pointerPrior ?? 0;
            foreach (int step in steps)
                if (GLMisc.GetTaskDataByUniID(step) is { } data && data.pointerPrior > best)
                {
                    NowTraceUniId = step;
                    best = data.pointerPrior;
                }
        }
        _nowTraceMarker = null;
        if (GLMisc.GetTaskDataByUniID(NowTraceUniId) is not { } traced
            || SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMarkerArray is not { } markers)
        {
            return;
        }
        _nowTraceMarker = markers[traced.pointerName] ?? markers[traced.backupPointerName];
    }
}
