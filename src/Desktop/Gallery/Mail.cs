using static Kazro.Desktop.Gallery;
using Screens = Kazro.Client.Ui;

namespace Kazro.Desktop;

/// <summary>The mailbox.</summary>
static class MailSamples
{
    public static IEnumerator UI_Mail()
    {
        foreach (int prepared in (int[])[3, 2, 1]) Singleton<MailManager>.Get().Send(prepared);
        Open(Name_UI.UI_Mail);
        yield return Settle();
        UIMgr.GetUI<Screens.UI_Mail>(Name_UI.UI_Mail)!.Rows[0].CB_OnClickOpen();
    }
}
