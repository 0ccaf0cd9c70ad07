namespace Kazro.Client.Ui;

/// <summary>All guild icons, of which one is chosen.</summary>
public abstract class GuildIconList<TCell>(int columns, float stepX, float stepY)
    : RowList<TCell>(columns, stepX, stepY) where TCell : GuildIconCell
{
    /// <summary>Shows them, and chooses one: the first when none is named.</summary>
    /// <param name="chosen">Is told the name of each icon that is chosen.</param>
    public void RefreshData(string? defaultIcon, Action<string> chosen)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (string name in GuildLook.IconNames) AddRow(name)?.Init(name, chosen);
        _listComponent.Find(cell => defaultIcon is null || cell.IconName == defaultIcon)?.DoClick();
    }

    public void SetChoosed(string iconName)
    {
        foreach (TCell cell in Rows) cell.uiObj_choosed.Active = cell.IconName == iconName;
    }
}

public sealed class UICtrl_createGuildIcon() : GuildIconList<UIComponent_createGuildIcon>(columns: 2, stepX: 216, stepY: 188);

public sealed class UICtrl_chooseGuildIcon() : GuildIconList<UIComponent_chooseGuildIcon>(columns: 5, stepX: 203, stepY: 203);
