using static Kazro.Desktop.Gallery;
using Window = Kazro.Client.Ui.UI_Guild;

namespace Kazro.Desktop;

/// <summary>The guild window with its pages and panels.</summary>
static class GuildSamples
{
    public static IEnumerator UI_Guild() =>
        Show(window => window.CallBack_memberChoosed(window.uiScript_pageMyInfo.uiCtrl_member.Rows.ElementAt(1).UserId));

    public static IEnumerator UI_Guild__donate() => Show(window => window.uiScript_pageMyInfo.CB_donate());
    public static IEnumerator UI_Guild__requests() => Show(window => window.uiScript_pageMyInfo.CB_joinRequest());
    public static IEnumerator UI_Guild__log() => Show(window => window.uiScript_pageMyInfo.CB_guildLog());
    public static IEnumerator UI_Guild__icon() => Show(window => window.uiScript_pageMyInfo.CB_changeIcon());
    public static IEnumerator UI_Guild__rank() => Show(window => window.CB_switchRank());
    public static IEnumerator UI_Guild__search() => Show(window => window.CB_switchSearch());
    public static IEnumerator UI_Guild__activity() => Show(window => window.CB_switchMyActivity());
    public static IEnumerator UI_Guild__tasks() => Show(window => window.CallBack_switchMyGuildTask());
    public static IEnumerator UI_Guild__shop() => Show(window => window.CallBack_switchMyGuildShop(false));
    public static IEnumerator UI_Guild__masterShop() => Show(window => window.CallBack_switchMyGuildShop(true));

    public static IEnumerator UI_Guild__create() => Show(window =>
    {
        window.CB_switchSearch();
        window.uiScript_pageSearch.CB_create();
    });

    public static void UI_GuildChangeName() => Open(Name_UI.UI_GuildChangeName);
    public static void UI_GuildChangeAnnounce() => Open(Name_UI.UI_GuildChangeAnnounce);

    static IEnumerator Show(Action<Window> turn)
    {
        Open(Name_UI.UI_Guild);
        yield return Settle();
        turn(Window.Shown!);
    }
}
