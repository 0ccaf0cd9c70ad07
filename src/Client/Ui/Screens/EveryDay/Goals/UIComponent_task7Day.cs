namespace Kazro.Client.Ui;

/// <summary>A goal of the first week.</summary>
public sealed class UIComponent_task7Day : StepRow;
