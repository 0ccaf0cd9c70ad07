namespace Kazro.Desktop;

/// <summary>The codex, with a page of every kind.</summary>
static class CodexSamples
{
    public static void UI_Codex() => Gallery.Open(Name_UI.UI_Codex);
    public static void UI_Codex__keys() => HelperGotoUI.Go("图鉴/Codex_1_1", true);
    public static void UI_Codex__traits() => HelperGotoUI.Go("图鉴/Codex_1_3", true);
    public static void UI_Codex__skills() => HelperGotoUI.Go("图鉴/Codex_2_1", true);
    public static void UI_Codex__ways() => HelperGotoUI.Go("图鉴/Codex_2_2", true);
    public static void UI_Codex__terms() => HelperGotoUI.Go("图鉴/Codex_2_4", true);
    public static void UI_Codex__levels() => HelperGotoUI.Go("图鉴/Codex_3_2", true);
    public static void UI_Codex__monsters() => HelperGotoUI.Go("图鉴/Codex_5_1", true);
    public static void UI_Codex__bosses() => HelperGotoUI.Go("图鉴/Codex_5_2", true);
}
