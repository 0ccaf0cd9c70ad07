using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The developers' offline arena.</summary>
static class ArenaSamples
{
    public static void UI_StandalonePK() => Open(Name_UI.UI_StandalonePK);
}
