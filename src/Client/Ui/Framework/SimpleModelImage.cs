namespace Kazro.Client.Ui;

/// <summary>Shows an equipment core on its pedestal.</summary>
public sealed class SimpleModelImage : Component
{
    public Camera uiCamera_core;
}
