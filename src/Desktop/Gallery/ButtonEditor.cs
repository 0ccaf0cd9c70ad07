using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The editor of the battle buttons.</summary>
static class ButtonEditorSamples
{
    public static void UI_Character_skill_mapKey() => Open(Name_UI.UI_Character_skill_mapKey);
}
