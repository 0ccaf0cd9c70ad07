namespace Kazro.Engine;

/// <summary>Measures the widgets that changed in this frame, before they are drawn.</summary>
static class InterfaceMeasure
{
    public static void MeasureChanged() { }
}
