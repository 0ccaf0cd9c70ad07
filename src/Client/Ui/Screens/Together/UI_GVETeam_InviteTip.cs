using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>An invitation into a co-op room. Left alone, it is refused when its seconds have run out.</summary>
public sealed class UI_GVETeam_InviteTip : UIBase
{
    public Label uiLabel_name, uiLabel_btnRefuse;
    /// <summary>The keys that answer in the street. On a page the frame goes to the buttons.</summary>
    public SceneObject[] uiArrObj_keys = [];

    GVETeam_tip _tipData;
    TaskHandle? _waitTimer;
    bool _isAnswered;

    protected override string StartAnimation => "UI_GVETeam_InviteTip_open";
    protected override string EndAnimation => "UI_GVETeam_InviteTip_close";

    static MultiGroupPlayManager Rooms => Coop.Rooms;

    // An invitation doesn't say what is played: the room does.
    public void CB_receive()
    {
        EndTask(_waitTimer);
        Rooms.LookUpRoom(_tipData.roomId, room =>
        {
            if (room is not null) Singleton<ActivityManager>.Get().RequestDataList(null, () => Join(room.ActID));
            else
            {
                UI_FloatText.Tell(Name_FloatText.TeamRooomNoExist);
                CB_refuse();
            }
        });
    }

    public void CB_refuse()
    {
        if (!_isAnswered && this.IsAlive()) closeMe();
    }

    // However it is closed without a yes, the invitation has been dealt with. The next one waits, since this screen is still
    // open.
    public override void BackExtCallBack()
    {
        EndTask(_waitTimer);
        if (!_isAnswered) Rooms.Callback_handleNextTip();
        _isAnswered = true;
    }

    protected override void Update()
    {
        foreach (SceneObject key in uiArrObj_keys) GLMisc.SetActive(key, !Interface.KeysMoveSelection);
        base.Update();  // last: it may end the screen
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GVETeam__inviteTip)cmd_setContent);

    void cmd_setContent(GVETeam_tip in_tip)
    {
        if (in_tip.roomId == 0) return;
        _tipData = in_tip;
        _isAnswered = false;
        uiLabel_name.Text = StrangerText.Plain(in_tip.name);
        EndTask(_waitTimer);
        _waitTimer = BeginTask(CountDown());
    }

    IEnumerator CountDown()
    {
        for (int seconds = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GVE_INVITE_WAITTIME); ; seconds--)
        {
            uiLabel_btnRefuse.Text = LevelLooks.Text("UI_GVE_refuse", seconds);
            if (seconds < 1) break;
            yield return Wait.Seconds(1);
        }
        CB_refuse();
    }

    void Join(int dungeon)
    {
        if (_isAnswered || !this.IsAlive() || !Rooms.CheckItemEnough(dungeon)) return;
        _isAnswered = true;
        Rooms.SendReq_joinTeamRoom(_tipData.roomId, dungeon, _tipData.token, "");
        closeMe();
    }
}
