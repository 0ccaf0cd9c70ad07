namespace Kazro.Client.Story;

/// <summary>What a story waits for outside itself.</summary>
public enum EnumBehaviourBlockType
{
    HttpResponse = 1, TaskUiHasData, GachaUiHasData, QteShow, GachaPoolHistory,
    BlockTillUiClose, BlockTillSceneLoaded
}

// Pauses. One at a time; its result stays until the next ends.
public partial class DramaAgent
{
    const int NoPause = -1, Resolved = 1, Refused = 0;
    const string AcceptStep = "/task/acquire";

    int _nowBlockType = NoPause;
    string _nowBlockParam = "";
    bool _nowBlockGotResult = true;
    int _nowBlockResult = -1;
    bool _lastGachaPoolHistory;

    void BeginPause(EnumBehaviourBlockType type, string param)
    {
        _nowBlockType = (int)type;
        _nowBlockParam = param;
        _nowBlockGotResult = false;
    }

    void Resolve(int result)
    {
        _nowBlockGotResult = true;
        _nowBlockResult = result;
    }

    bool EndPause()
    {
        if (!_nowBlockGotResult) return false;
        _nowBlockType = NoPause;
        _nowBlockParam = "";
        return true;
    }

    public void Condition_BT_Pause_pre(int condition_type, string extra_param)
    {
        BeginPause((EnumBehaviourBlockType)condition_type, extra_param);
        if (condition_type != (int)EnumBehaviourBlockType.GachaPoolHistory) return;
        Online.ApiRequest<Proto_Gacha__poolHistory>(Proto_Gacha__poolHistory.GetUrl(), (body, text) =>
        {
            if (body.RESULT != 1) Debug.LogError("Response error: " + text);
            // The story goes on also without an answer.
            _lastGachaPoolHistory = body.RESULT == 1 && body.FLAG != 1;
            Resolve(Resolved);
        }, GLMisc.ToInt(extra_param));
    }

    public TreeStatus Condition_BT_Pause() => DoneIf(EndPause());

    /// <summary>Accepts a step and waits for the answer.</summary>
    public TreeStatus Taskstep_take_block([Names("GameData_Task")] int step_id)
    {
        if (_nowBlockType != NoPause) return DoneIf(EndPause());
        BeginPause(EnumBehaviourBlockType.HttpResponse, AcceptStep);
        Taskstep_take(step_id);
        return TreeStatus.Running;
    }

    /// <summary>1 when the last pause ended well, 0 for a refused request, -1 before any.</summary>
    public int Block_Result_Condition() => _nowBlockResult;
    public int Dodge_Result_Condition() => _nowBlockResult;
    /// <summary>The pool asked about last has not been drawn from yet.</summary>
    public bool GachaPool_status_check() => _lastGachaPoolHistory;

    // The address holds the session: it is only compared, never logged.
    void callBack_httpResponse(bool in_success, string in_httpUrl)
    {
        if (_nowBlockType == (int)EnumBehaviourBlockType.HttpResponse && in_httpUrl.Contains(_nowBlockParam))
            Resolve(in_success ? Resolved : Refused);
    }

    void CheckPause()
    {
        if (_nowBlockType == NoPause || _nowBlockGotResult) return;
        bool isOver = (EnumBehaviourBlockType)_nowBlockType switch
        {
            EnumBehaviourBlockType.TaskUiHasData => UIMgr.GetUI<UI_Task>(Name_UI.UI_Task)?.GetNowListNumber() > 0,
            EnumBehaviourBlockType.GachaUiHasData => UIMgr.GetUI<UI_Gacha>(Name_UI.UI_Gacha)?.isInited == true,
            EnumBehaviourBlockType.QteShow => SceneSingleton<SkillCdControl>.Get()
                is { uiArrScript_skillBtn: { Length: > SkillCdControl.QTE_KEY } buttons }
                && buttons[SkillCdControl.QTE_KEY].Object.IsActiveInTree,
            EnumBehaviourBlockType.BlockTillUiClose => !UIMgr.IsUIOpenedOrPrepareOpen(_nowBlockParam),
            _ => false,
        };
        if (isOver) Resolve(Resolved);
    }
}
