namespace Kazro.Client.Ui;

/// <summary>The interface root, above every screen.</summary>
public sealed class GUIRoot : Component;
