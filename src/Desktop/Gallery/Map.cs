namespace Kazro.Desktop;

/// <summary>The map, with both of its areas.</summary>
static class MapSamples
{
    const int Harbour = 2;

    public static void UI_Teleport() => Gallery.Open(Name_UI.UI_Teleport);

    public static void UI_Teleport__harbour()
    {
        Client.Ui.UI_Teleport.StartWorldId = Harbour;
        UI_Teleport();
    }
}
