namespace Kazro.Client.Ui;

/// <summary>Those who can be invited.</summary>
public sealed class UICtrl_GVETeam_invitePlayerList() : ScrolledList<UIComponent_InvitePlayer>(nameof(UIComponent_InvitePlayer))
{
    public void RefreshData(List<GVETeam_inviteInfo>? candidates) =>
        Fill(candidates, static one => one.userId, static (row, one) => row.Init(one));

    protected override Vector2 PlaceOf(int index) => new(-1, 238 - 170 * index);
}
