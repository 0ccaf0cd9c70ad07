/*
 * Shows what comes between the start and the city, much of it by opening a screen alone with no
 * content. The terms and the notice go through TitleMainMgr with callbacks that do nothing. The
 * loading, download and server screens are opened first and then given invented content, since the
 * command or signal needs a screen there to take it.
 */
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>From the start to the city.</summary>
static class ShellSamples
{
    public static void UI_Agreement() =>
        TitleMainMgr.OpenAgreementUrl("page:terms", Localization.Get("UI_Announce__title5"), static _ => { });
    public static void UI_Notice() =>
        TitleMainMgr.OpenNoticeUrl("page:notice", Localization.Get("UI_Announce__title2"), static () => { });
    public static void UI_ChooseServer() => ChooseServer(1);
    public static void UI_ChooseServer__many() => ChooseServer(15);
    public static void UI_FirstStepIntro() => OpenAlone(Name_UI.UI_FirstStepIntro);
    public static void UI_Login() => OpenAlone(Name_UI.UI_Login);
    public static void UI_LoginShow() => OpenAlone(Name_UI.UI_LoginShow);
    public static void UI_QuorantLogin() => OpenAlone(Name_UI.UI_QuorantLogin);
    public static void UI_SdkBlur() => OpenAlone(Name_UI.UI_SdkBlur);
    public static void UI_SkipPv() => OpenAlone(Name_UI.UI_SkipPv);

    public static void UI_Loading()
    {
        Open(Name_UI.UI_Loading);
        UIMgr.CmdUI<UICmd_UI_Loading__setContent>.Send("UI/texture/Loading/plaza");
    }

    public static void UI_Downloading()
    {
        Open(Name_UI.UI_Downloading);
        // The two sizes put the download at about 37 percent, 23.4 of 64 million.
        Signals.Find<Signal_AssetBundleDownload>()?.Invoke("main/prefab_ui@", 23_400_000, 64_000_000);
    }

    static void ChooseServer(int count)
    {
        OpenAlone(Name_UI.UI_ChooseServer);
        string[] names = ["暁", "白鷺", "風見", "星屑", "雲海", "翠嵐", "玻璃"];
        // The remainders vary the entries: server 1 is 白鷺1号線 with status 1, and server 7 wraps
        // round to 暁7号線 with status 3. Servers 5, 10 and 15 get a customize_status of 1, the
        // others 0.
        UIMgr.CmdUI<UICmd_UI_ChooseServer__InitContent>.Send("",
            3, [.. Enumerable.Range(1, count).Select(i => new ProtoData_ServerStatus
        {
            server_id = i,
            server_name = $"{names[i % names.Length]}{i}号線",
            status = i % 4,
            customize_status = i % 5 == 0 ? 1 : 0,
        })]);
    }
}
