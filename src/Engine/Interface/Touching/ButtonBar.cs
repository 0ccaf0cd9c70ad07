namespace Kazro.Engine;

/// <summary>Around a bar's buttons: arrows to the side neither lead into it nor out of it.</summary>
public sealed class ButtonBar : Component;
