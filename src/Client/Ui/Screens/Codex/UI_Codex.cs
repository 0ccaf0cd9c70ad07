namespace Kazro.Client.Ui;

/// <summary>The game's book of reference: a catalogue at the left, and pages that trees fill.</summary>
public sealed class UI_Codex : UIBase
{
    const string INIT_DRAMA = "Codex_index", PAGE_FAQ_DRAMA = "Codex_6_1";

    public SceneObject uiObj_pageFAQ, uiObj_pageCommon, uiObj_pageLock;
    public UICtrl_CodexButtonList uiCtrl_listButtonLeft;
    public UICtrl_CodexFAQList uiCtrl_listFAQ;
    public UICtrl_CodexCommonList uiCtrl_listCommon;
    public Label uiLabel_intro, uiLabel_lockCond;

    /// <summary>The page asked for last.</summary>
    public string Drama { get; private set; } = "";

    internal static UI_Codex? Open => UIMgr.GetUI<UI_Codex>(Name_UI.UI_Codex);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        ShowPage(null);
        InitCatalog();
        Callback_clickFAQ(PAGE_FAQ_DRAMA);
    }

    public void InitCatalog() => Run(INIT_DRAMA);

    /// <summary>A question or a link asks for a page.</summary>
    public void Callback_clickFAQ(string in_drama)
    {
        if (in_drama == Drama) return;
        Drama = in_drama;
        if (in_drama == PAGE_FAQ_DRAMA) ShowQuestions();
        else uiCtrl_listButtonLeft.SkipToDrama(in_drama);
    }

    /// <summary>A button of the catalogue asks for its page.</summary>
    public void Callback_clickChildBtn(StructChildBtnData in_data)
    {
        if (in_data.drama.Length == 0) return;
        Drama = in_data.drama;
        if (!CommonChildBtn.GetUnlockStatus(in_data.cond, out string notice))
        {
            ShowPage(uiObj_pageLock);
            uiLabel_lockCond.Text = CodexText.Plain(Localization.Get(notice));
        }
        else if (Drama == PAGE_FAQ_DRAMA) ShowQuestions();
        else
        {
            ShowPage(uiObj_pageCommon);
            uiCtrl_listCommon.Clear();
            Run(Drama);
        }
    }

    void ShowQuestions()
    {
        ShowPage(uiObj_pageFAQ);
        uiLabel_intro.Text = CodexText.Plain(Localization.Get("UI_Codex_Intro"));
        if (uiCtrl_listFAQ.GetListCount() == 0) Run(PAGE_FAQ_DRAMA);
    }

    void ShowPage(SceneObject? page)
    {
        uiObj_pageFAQ.Active = page == uiObj_pageFAQ;
        uiObj_pageCommon.Active = page == uiObj_pageCommon;
        uiObj_pageLock.Active = page == uiObj_pageLock;
    }

    static void Run(string tree) => SceneSingleton<BehaviourMgr>.Get()?.CreateCodexAgent(tree, null);
}
