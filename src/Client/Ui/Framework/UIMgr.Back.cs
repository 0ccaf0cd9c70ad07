namespace Kazro.Client.Ui;

// Going back: one stack of screens for the city and what is like it, one for battles.
public sealed partial class UIMgr
{
    readonly List<string> _uiHistoryList = [];
    readonly List<string> _uiBattleList = [];

    List<string> NowHistory => GLMisc.InCity() ? _uiHistoryList : _uiBattleList;

    void AddToHistory(UIBase screen)
    {
        string name = screen.PrefabName;
        if (screen.Back != BackStep.Pass) NowHistory.Add(name);
        if (name == Name_UI.UI_City) _uiHistoryList.Clear();
        if (name is Name_UI.UI_LevelTime or Name_UI.UI_PlayerHP or Name_UI.UI_PlayerHPHead) _uiBattleList.Clear();
    }

    void removeFromUIHistoryList(string name)
    {
        List<string> history = NowHistory;
        int last = history.LastIndexOf(name);
        if (last >= 0) history.RemoveAt(last);
    }

    void cmd_backUI(string in_uiName)
    {
        if (in_uiName == CloseBar.SCENE_ROOT_SIGN)
        {
            BackToRoot();
            return;
        }
        while (true)
        {
            UIBase? closed = getUI(in_uiName);
            closed?.BackExtCallBack();
            cmd_closeUI(in_uiName);
            if (NowHistory.Count == 0 || closed is { Back: BackStep.Pass }) return;
            string next = NowHistory[^1];
            if (getUI(next) is { } revealed)
            {
                showUI(revealed);
                if (closed is not { IsOverlay: true }) revealed.BackRefreshUI();
                return;
            }
            in_uiName = next;  // closed long ago: drop it too
        }
    }

    void BackToRoot()
    {
        while (NowHistory.Count > 0)
        {
            string top = NowHistory[^1];
            if (getUI(top) is { Back: BackStep.Stay or BackStep.Leave }) return;
            getUI(top)?.BackExtCallBack();
            cmd_closeUI(top);
        }
        GetUI<UI_City>(Name_UI.UI_City).OrNull()?.CB_CloseGroup2();
    }

    /// <summary>The device's back key. False when there is nothing to close, and the player may want to leave.</summary>
    public static bool CloseTopUI() => Me is { } me && me.closeTopUI();

    bool closeTopUI()
    {
        if (WaitNetShowMgr.BlocksInput) return true;
        if (NowHistory.Count == 0) return CloseCityGroup();
        string top = NowHistory[^1];
        if (getUI(top) is { Back: BackStep.Stay }) return false;
        if (getUI(top) is { Back: BackStep.Leave } awaited) return awaited.IsVisible && awaited.TakesBackKey();
        if (top is Name_UI.UI_LevelResult or Name_UI.UI_Activity_Boss_result or Name_UI.UI_ClearanceLevelResult)
        {
            LevelSwitchMgr.QuitLevel(true);
            return true;
        }
        if (getUI(top) is UI_PopConfirm dialog) dialog.Refuse();
        else if (getUI(top) is not { IsVisible: true } screen || !screen.TakesBackKey()) cmd_backUI(top);
        return true;
    }

    static bool CloseCityGroup()
    {
        if (GetUI<UI_City>(Name_UI.UI_City).OrNull() is not { } city || !city.IsOpenMenu()) return false;
        city.CB_CloseGroup2();
        return true;
    }
}
