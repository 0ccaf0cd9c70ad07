/*
 * Shows the task list, the compass and the two update notices, the notices with an invented state
 * of one errand.
 */
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The task list and its notices.</summary>
static class TaskSamples
{
    const int FirstErrand = 10101;

    public static void UI_Task() => Open(Name_UI.UI_Task);
    public static void UI_TaskCompass() => Open(Name_UI.UI_TaskCompass);

    public static IEnumerator UI_Task__week()
    {
        Open(Name_UI.UI_Task);
        // The daily button is pressed only after the list has settled, so that the press doesn't
        // fall into its opening.
        yield return GameMain.RunTask(Settle());
        UIMgr.GetUI<UI_Task>(Name_UI.UI_Task)!.CB_dailyTask();
    }

    public static void UI_TaskCenterUpdate()
    {
        Open(Name_UI.UI_TaskCenterUpdate);
        UIMgr.CmdUI<UICmd_UI_TaskCenterUpdate__SetContent>.Send(FirstErrand, true, "見知らぬ街");
    }

    public static void UI_TaskSideUpdate()
    {
        Open(Name_UI.UI_TaskSideUpdate);
        UIMgr.CmdUI<UICmd_UI_TaskSideUpdate__SetContent>.Send(FirstErrand, "三つのビー玉", "ビー玉を3つ拾う 2/3");
    }
}
