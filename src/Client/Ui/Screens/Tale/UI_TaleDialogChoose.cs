namespace Kazro.Client.Ui;

/// <summary>Side stories to choose from, in a talk.</summary>
public class UI_TaleDialogChoose : Component
{
    /// <summary>-2 while nothing is chosen, -1 when the list was closed.</summary>
    public int GetBrunchChooseIndex => -1;
}
