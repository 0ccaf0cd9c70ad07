/*
 * Shows the side stories through two fixed tales, whose state depends on what the account has
 * already done. The detail page is therefore reached in two ways, and the chooser is told whether
 * the first tale has begun.
 */
namespace Kazro.Desktop;

/// <summary>The side stories: the browser, a tale before and after its beginning, the chooser and the ranking.</summary>
static class TaleSamples
{
    const int Cat = 1, Letter = 2, CatBegins = 20101;

    public static void UI_TaleStory() => Gallery.Open(Name_UI.UI_TaleStory);

    public static void UI_TaleStory_rank() => Gallery.Open(Name_UI.UI_TaleStory_rank);

    public static IEnumerator UI_TaleDetail()
    {
        // A tale that has begun can't be relied on to open its page again, so it is shown
        // directly; otherwise its first step is accepted below.
        if (Singleton<TaleManager>.Get().GetTaleStatus(Cat, -1) != EnumTaleStatus.None)
        {
            Client.Ui.UI_TaleDetail.Show(Cat);
            yield break;
        }
        // A tale that begins opens its page by itself, a moment later.
        Singleton<TaskManager>.Get().Proto_task_acceptStep(CatBegins, "", "_" + TaskManager.COMMONTASK_SUFFIX);
        yield return Wait.Until(static () => UIMgr.GetUI<UI_TaleDetail>(Name_UI.UI_TaleDetail) != null);
    }

    public static void UI_TaleUnexplore()
    {
        Gallery.Open(Name_UI.UI_TaleUnexplore);
        UIMgr.CmdUI<UICmd_UI_TaleUnexplore__SetContent>.Send(Letter);
    }

    public static void UI_TaleDialogChoose()
    {
        bool catHasBegun = Singleton<TaleManager>.Get().GetTaleStatus(Cat, -1) != EnumTaleStatus.None;
        Gallery.Open(Name_UI.UI_TaleDialogChoose);
        // Each entry is a step and a flag joined by #: once the first tale has begun its entry is
        // 20101#1, before that 20101#0.
        UIMgr.CmdUI<UICmd_UI_TaleDialogChoose__setContent>.Send([$"{CatBegins}#{(catHasBegun ? 1 : 0)}", "20201#0"]);
    }

    public static void UI_TaskCenterUpdate_tale()
    {
        Gallery.Open(Name_UI.UI_TaskCenterUpdate_tale);
        UIMgr.CmdUI<UICmd_UI_TaskCenterUpdate_tale__SetContent>.Send(CatBegins, true, "迷子の猫");
    }
}
