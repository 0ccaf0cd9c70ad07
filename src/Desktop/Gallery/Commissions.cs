using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The commission board and its tips.</summary>
static class CommissionSamples
{
    const int Hunt = 40002, Taken = 10, Done = 20;

    static Client.Ui.UI_TaskDelegate Board => UIMgr.GetUI<Client.Ui.UI_TaskDelegate>(Name_UI.UI_TaskDelegate)!;

    public static void UI_TaskDelegate() => HelperGotoUI.Go("委托", true);

    public static IEnumerator UI_TaskDelegate__offers()
    {
        UI_TaskDelegate();
        yield return Settle();
        Board.CB_pageWaitAccept();
    }

    public static IEnumerator UI_DeleTip_WP() =>
        Tip(Name_UI.UI_DeleTip_WP, static () => UIMgr.CmdUI<UICmd_UI_DeleTip_WP__SetContent>.Send(Hunt));

    public static IEnumerator UI_DeleTip_WA() =>
        Tip(Name_UI.UI_DeleTip_WA, static () => UIMgr.CmdUI<UICmd_UI_DeleTip_WA__SetContent>.Send(new() { task_id = Hunt }));

    public static IEnumerator UI_DeleTip_P() =>
        Tip(Name_UI.UI_DeleTip_P,
            static () => UIMgr.CmdUI<UICmd_UI_DeleTip_P__SetContent>.Send(new()
            {
                task_id = Hunt,
                status = Taken,
                cond_list = "9 0 2",
            }));

    public static IEnumerator UI_DeleTip_A() =>
        Tip(Name_UI.UI_DeleTip_A,
            static () => UIMgr.CmdUI<UICmd_UI_DeleTip_A__SetContent>.Send(new() { step_id = Hunt, status = Done }));

    static IEnumerator Tip(string screen, Action fill)
    {
        UI_TaskDelegate();
        yield return Settle();
        Open(screen);
        fill();
    }
}
