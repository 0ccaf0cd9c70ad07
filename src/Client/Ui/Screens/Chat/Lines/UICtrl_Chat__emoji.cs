namespace Kazro.Client.Ui;

/// <summary>All emoji, in two rows to draw along.</summary>
public sealed class UICtrl_Chat__emoji() : RowList<UIComponent_emoji>(columns: 1, stepX: 0, stepY: 0)
{
    const int _NUMBER_EMOJI = 140, _NUMBER_PER_VERTICAL_LINE = 2, Step = 120;

    public void RefreshData()
    {
        ResetPanelPosition();
        for (int n = _listComponent.Count; n < _NUMBER_EMOJI && AddRow(n) is { } cell; n++)
        {
            cell.Init(n);
            GLMisc.SetLocalXY(cell.Transform, n / _NUMBER_PER_VERTICAL_LINE * Step, n % _NUMBER_PER_VERTICAL_LINE * -Step);
        }
    }
}
