namespace Kazro.Client.Ui;

/// <summary>A buddy in a member's seat. The player's own ones can be changed by a press.</summary>
public sealed class UICtrl_GVETeam_buddy : Component
{
    public SceneObject uiObj_nodeBuddy, uiObj_nodeAdd;
    public Sprite uiSprite_portrait, uiSprite_rare, uiSprite_trait;
    public Label uiLabel_lv;

    Buddy? _buddy;
    int _userId, _seat = -1;

    public void Init(Buddy? in_buddy, int in_userId, int seat)
    {
        _buddy = in_buddy;
        _userId = in_userId;
        _seat = seat;
        Coop.Show(uiObj_nodeBuddy, in_buddy is not null);
        Coop.Show(uiObj_nodeAdd, in_buddy is null);
        if (in_buddy is null) return;
        uiLabel_lv.Text = $"{Localization.Get("Code_UI__Level")}{in_buddy.Level:00}";
        Coop.ShowBuddy(in_buddy, uiSprite_portrait, uiSprite_trait, uiSprite_rare);
    }

    public void CB_click()
    {
        if (_userId == Coop.Master.UserID) Coop.RoomScreen?.Callback_adjustBuddy(_userId, _buddy, _seat);
    }
}
