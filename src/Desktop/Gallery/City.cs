using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>What lies over the city.</summary>
static class CitySamples
{
    // The city has it by itself.
    public static void UI_City() { }
    public static void UI_AutoMove() => Open(Name_UI.UI_AutoMove);
    public static void UI_ShowLevelName() => Open(Name_UI.UI_ShowLevelName);
}
