namespace Kazro.Client.Ui;

// Going back: one stack of screens for the city and what is like it, one for battles.
public sealed partial class UIMgr
{
    readonly List<string> _uiHistoryList = [];
    readonly List<string> _uiBattleList = [];

    List<string> NowHistory => GLMisc.InCity() ? _uiHistoryList : _uiBattleList;

    void AddToHistory(UIBase screen)
    {
        if (screen.Back != BackStep.Pass) NowHistory.Add(screen.PrefabName);
        if (screen.IsRoot) NowHistory.Clear();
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
        CloseInRoot();
    }

    /// <summary>The scene of a screen is on the way: what it will cover stays.</summary>
    internal static bool AwaitsScene => AnyVisible(static screen => screen.Arrival == 0);

    /// <summary>The device's back key. False when there is nothing to close, and the player may want to leave.</summary>
    public static bool CloseTopUI() => Me is { } me && me.closeTopUI();

    bool closeTopUI()
    {
        if (WaitNetShowMgr.BlocksInput || AwaitsScene) return true;
        if (NowHistory.Count == 0) return CloseInRoot();
        string top = NowHistory[^1];
        bool liesOverAll = getUI(top)?.Object.Layer == Layers.Find(NAME_UI_LAYER_FRONTMOST);  // as a lesson does
        if (!liesOverAll && InFront is { } front && NowHistory.Contains(front.PrefabName)) top = front.PrefabName;
        if (getUI(top) is { Back: BackStep.Stay }) return false;
        if (getUI(top) is { Back: BackStep.Leave } awaited) return awaited.IsVisible && awaited.TakesBackKey();
        if (getUI(top) is not { IsVisible: true } screen || !screen.TakesBackKey()) cmd_backUI(top);
        return true;
    }

    /// <summary>What lies open in a root, such as a menu.</summary>
    static bool CloseInRoot() => AnyVisible(static screen => screen.IsRoot && screen.TakesBackKey());
}
