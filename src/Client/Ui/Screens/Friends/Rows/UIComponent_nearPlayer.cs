namespace Kazro.Client.Ui;

/// <summary>A player near by: portrait, name, rank, and whether he is a friend.</summary>
public sealed class UIComponent_nearPlayer : UIComponentBase
{
    public UIComponent_portrait uiComponent_portrait;
    public Label uiLabel_name, uiLabel_clearanceLevel;
    public SceneObject uiObj_friendIcon, uiObj_choosed;

    UICtrl_NearPlayer? _mother;

    public int PlayerUserId { get; private set; } = -1;

    public override void Reset()
    {
        _mother = null;
        PlayerUserId = -1;
        uiObj_friendIcon.Active = false;
        uiObj_choosed.Active = false;
    }

    public void Init(Player in_player, UICtrl_NearPlayer in_mother)
    {
        _mother = in_mother;
        PlayerUserId = in_player.UserID;
        uiComponent_portrait.Init(EnumPortraitType.Other, in_player.Portrait_headId, in_player.Portrait_frameId);
        uiLabel_name.Text = StrangerText.Plain(in_player.Name);
        uiLabel_clearanceLevel.Text =
            Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(in_player.ClearanceSubSystem.Level)?.name ?? "";
        uiObj_friendIcon.Active = Singleton<FriendManager>.Get().IsFriend(PlayerUserId);
    }

    public void SetChoose(bool in_choose) => uiObj_choosed.Active = in_choose;

    public void DoClick()
    {
        UI_PopPlayerInfo.Open(PlayerUserId, null);
        _mother?.SetChoose(PlayerUserId);
    }
}
