/*
 * Opens the announcement window and moves it to one campaign, whose number is all that differs
 * between the samples.
 */
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>Events and announcements, on each kind of page.</summary>
static class AnnounceSamples
{
    public static IEnumerator UI_Announce() => Show(5);
    public static IEnumerator UI_Announce__picture() => Show(7);
    public static IEnumerator UI_Announce__oneGoal() => Show(8);
    public static IEnumerator UI_Announce__poster() => Show(6);
    public static IEnumerator UI_Announce__shopGoals() => Show(9);
    public static IEnumerator UI_Announce__text() => Show(20);

    static IEnumerator Show(int campaign)
    {
        Open(Name_UI.UI_Announce);
        yield return Settle();
        // Sent after Settle, so that the window is up before it is told to move.
        UIMgr.CmdUI<UICmd_UI_Announce__centerOnBusoness>.Send(campaign);
    }
}
