/*
 * Opens the mailbox, lets it settle and opens its first row, or leaves the list as it is when
 * empty.
 */
using static Kazro.Desktop.Gallery;
using Screens = Kazro.Client.Ui;

namespace Kazro.Desktop;

/// <summary>The mailbox.</summary>
static class MailSamples
{
    public static IEnumerator UI_Mail()
    {
        Open(Name_UI.UI_Mail);
        yield return Settle();
        UIMgr.GetUI<Screens.UI_Mail>(Name_UI.UI_Mail)!.Rows.FirstOrDefault()?.CB_OnClickOpen();
    }
}
