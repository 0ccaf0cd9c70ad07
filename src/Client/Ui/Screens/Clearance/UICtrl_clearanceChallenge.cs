namespace Kazro.Client.Ui;

/// <summary>The challenges of one group and rank, in a line.</summary>
public sealed class UICtrl_clearanceChallenge() : RowList<UIComponent_clearanceChallenge>(int.MaxValue, stepX: 294, stepY: 0)
{
    const int _RIGHT_SLOT_X = 588;

    /// <summary>Shows them, and chooses the first.</summary>
    public void RefreshData(Player? in_player, int in_level, EnumClearanceChallengeGroup in_type)
    {
        ClearComponent();
        if (in_player is null) return;
        foreach (GameData_ClearanceChallenge row in GLMisc.GetClearanceChallengeOfLevel(in_level, in_type))
            AddRow(row.ID)?.Init(in_player, row);
        _listComponent.FirstOrDefault()?.DoClick();
    }

    public void RefreshStatus()
    {
        foreach (UIComponent_clearanceChallenge row in _listComponent) row.RefreshStatus();
    }

    /// <summary>How many are done, of how many.</summary>
    public VecInt2 GetProgress() => new(_listComponent.Count(static row => row.IsComplete), _listComponent.Count);

    public void SetChoose(int in_id)
    {
        foreach (UIComponent_clearanceChallenge row in _listComponent) row.SetChoosed(row.Id == in_id);
    }

    public void CenterOnChallenge(int in_challengeId)
    {
        if (_listComponent.Find(row => row.Id == in_challengeId) is not { } found) return;
        found.DoClick();
        if (WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.X > uiPanel.ClipRegion.Z)
            uiScrollView.MoveBy(new Vector2(_RIGHT_SLOT_X - found.Transform.LocalPosition.X, 0));
    }
}
