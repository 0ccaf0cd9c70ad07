namespace Kazro.Client.Story;

// Lines, choices and portraits. A screen must be open before its command comes, except where the action opens it.
public abstract partial class StoryAgent
{
    /// <summary>Stands for the player among the speakers.</summary>
    const string PlayerSpeaks = "0";

    /// <summary>The screen has taken the line, or the choice, of the current action.</summary>
    protected bool _textBeginShow, _chooseBeginShow;

    /// <summary>Says again what was said or asked last.</summary>
    Action? _sayAgain;

    protected TreeStatus Say(Action send)
    {
        _textBeginShow = _chooseBeginShow = false;
        _sayAgain = send;
        send();
        return TreeStatus.Success;
    }

    /// <summary>
    /// The screen on which the story waits for the player. If somebody else has closed it, it opens again with the same words.
    /// </summary>
    protected T? Awaited<T>(string screen) where T : UIBase
    {
        if (UIMgr.GetUI<T>(screen) is { } open) return open;
        if (!UIMgr.IsUIOpenedOrPrepareOpen(screen))
        {
            UI_open(screen);
            _sayAgain?.Invoke();
        }
        return null;
    }

    /// <summary>This story has shown a line.</summary>
    protected bool HasSpoken { get; private set; }

    protected void TextBegun() => _textBeginShow = HasSpoken = true;

    protected static string SpeakerName(string key) => key == PlayerSpeaks ? Master.Name : Localization.Get(key);

    public TreeStatus Dialog_showText_pre([Names("text")] string param0, [Names("text")] string param1) =>
        Say(() => UIMgr.CmdUI_delay<UICmd_UI_Dialog__ShowText>(0, TextBegun).Send(Localization.Get(param0),
            SpeakerName(param1), true));

    public TreeStatus Dialog_showText()
    {
        UI_Dialog? screen = UIMgr.GetUI<UI_Dialog>(Name_UI.UI_Dialog_left) ?? Awaited<UI_Dialog>(Name_UI.UI_Dialog);
        return DoneIf(_textBeginShow && screen?.IsReadyToNextText == true);
    }

    protected static TreeStatus DoneIf(bool done) => done ? TreeStatus.Success : TreeStatus.Running;

    public TreeStatus Dialog_chooseBranch_pre([Names("text")] List<string> param0)
    {
        if (param0.Count > 0) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Dialog_choose);
        return Offer<UICmd_UI_Dialog_choose__ChooseBranch>(param0, send => send(param0));
    }

    public TreeStatus Dialog_chooseBranch()
    {
        if (!TakeChoice(Awaited<UI_Dialog_choose>(Name_UI.UI_Dialog_choose)?.GetBrunchChooseIndex)) return TreeStatus.Running;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Dialog_choose);
        return TreeStatus.Success;
    }

    public TreeStatus Dialog_chooseBranch_screen_pre([Names("text")] List<string> param0) =>
        Offer<UICmd_UI_Dialog_screenChoose__ChooseBranch>(param0, send => send(param0));

    public TreeStatus Dialog_chooseBranch_screen() =>
        DoneIf(TakeChoice(Awaited<UI_Dialog_screenChoose>(Name_UI.UI_Dialog_screenChoose)?.GetBrunchChooseIndex));

    /// <summary>Not in use any more, but trees still ask for it.</summary>
    public TreeStatus Dialog_chooseBranch_portrait_pre(int param0, List<string> param1, string param2) => TreeStatus.Success;
    public TreeStatus Dialog_chooseBranch_portrait() => TreeStatus.Success;

    protected TreeStatus Offer<T>(List<string> options, Action<T> send) where T : Delegate =>
        options.Count == 0 ? TreeStatus.Failure : Say(() => send(UIMgr.CmdUI_delay<T>(0, () => _chooseBeginShow = true).Send));

    /// <summary>Keeps the player's choice once there is one.</summary>
    protected bool TakeChoice(int? index)
    {
        if (!_chooseBeginShow || index is not >= 0) return false;
        ChoosedDialogBranchIdx = index.Value;
        return true;
    }

    /// <summary>A row of the models; 0 is who the player is.</summary>
    public void Portrait_show([Names("GameData_Model")] int param0)
    {
        if (param0 == 0) param0 = Master.BuddySubSystem.Current?.BindChar.OrNull()?.ActiveModelData?.ID ?? 0;
        UIMgr.CmdUI<UICmd_UI_Dialog__ShowPortrait>.Send(param0, GLMisc.GetModelPostfix(0), true);
    }

    public void Portrait_hide() => UIMgr.CmdUI<UICmd_UI_Dialog__ShowPortrait>.Send(0, "", false);

    public void Portrait_changePose(string param0) => UIMgr.CmdUI<UICmd_UI_Dialog__ChangePortraitAnim>.Send(param0, false);

    /// <summary>Tales to choose from, each with the state of its step: "id#state".</summary>
    public TreeStatus Show_telestory_list_pre(List<string> tele_id)
    {
        ChoosedTelestoryBranchIdx = -1;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaleDialogChoose);
        return Say(() => UIMgr.CmdUI_delay<UICmd_UI_TaleDialogChoose__setContent>(0, () => _chooseBeginShow = true)
            .Send(tele_id));
    }

    public TreeStatus Show_telestory_list()
    {
        // -1 is a list closed without a choice.
        if (Awaited<UI_TaleDialogChoose>(Name_UI.UI_TaleDialogChoose) is not { GetBrunchChooseIndex: >= -1 and var index }
            || !_chooseBeginShow)
        {
            return TreeStatus.Running;
        }
        ChoosedTelestoryBranchIdx = index;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_TaleDialogChoose);
        return TreeStatus.Success;
    }
}
