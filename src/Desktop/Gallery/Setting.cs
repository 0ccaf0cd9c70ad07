using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The settings and the transfer of an account.</summary>
static class SettingSamples
{
    public static void UI_Setting() => Open(Name_UI.UI_Setting);

    public static void UI_Migrate()
    {
        OpenAlone(Name_UI.UI_Migrate);
        UIMgr.GetUI<UI_Migrate>(Name_UI.UI_Migrate)!.CB_OpenMigrate();
    }
}
