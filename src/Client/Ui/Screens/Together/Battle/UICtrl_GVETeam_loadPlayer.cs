namespace Kazro.Client.Ui;

/// <summary>A member on the loading screen: who he is, whom he brings, how far he is.</summary>
public sealed class UICtrl_GVETeam_loadPlayer : Component
{
    const int Loaded = 100;

    public SceneObject uiObj_progProcess, uiObj_progComplete;
    public Label uiLabel_progNow, uiLabel_name;
    public Sprite uiSprite_prog;
    public UIComponent_portrait uiComponent_portrait;
    public UICtrl_GVETeam_loading_buddyList uiCtrl_buddyList;

    int _userId, _nowProg;
    bool _reconnect;

    public void Init(GVETeam_player in_player, Buddy?[]? buddies, bool b_reconnect)
    {
        _userId = in_player.userId;
        _reconnect = b_reconnect;
        uiLabel_name.Text = StrangerText.Plain(in_player.name);
        uiCtrl_buddyList.RefreshData(buddies);
        uiComponent_portrait.Init(_userId == Coop.Master.UserID ? EnumPortraitType.Me : EnumPortraitType.Other,
            in_player.portrait, in_player.frame);
        Callback_updateProg(_userId, _nowProg);
    }

    public void Callback_updateProg(int in_userId, int in_step)
    {
        if (in_userId != _userId) return;
        _nowProg = Math.Max(_nowProg, in_step);
        bool isDone = _nowProg >= Loaded || _reconnect;
        uiObj_progProcess.Active = !isDone;
        uiObj_progComplete.Active = isDone;
        if (!isDone)
        {
            uiLabel_progNow.Text = $"{_nowProg}";
            uiSprite_prog.FillAmount = _nowProg / (float)Loaded;
        }
    }
}
