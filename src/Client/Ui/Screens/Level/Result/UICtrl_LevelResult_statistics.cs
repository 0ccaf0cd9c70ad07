namespace Kazro.Client.Ui;

/// <summary>One player's figures of a co-op battle. Others can be reported or asked to be friends.</summary>
public sealed class UICtrl_LevelResult_statistics : Component
{
    const string OPEN_CLIP = "UI_Pop_open";
    const int Cheating = 1;

    public SceneObject uiObj_btnReport, uiObj_btnFriend, uiObj_self;
    public Sprite uiSprite_portrait, uiSprite_frame;
    public Label uiLabel_name, uiLabel_damage, uiLabel_combo, uiLabel_beHit;
    public StatePlayer uiAnimator;

    int _userId;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    bool IsFriend => Singleton<FriendManager>.Get().IsFriend(_userId);

    public void Init(VecDCombatStatistic? in_data)
    {
        uiAnimator.PlayClip(OPEN_CLIP);
        if (in_data is not { v1: not 0 }) return;
        _userId = in_data.v1;
        uiObj_self.Active = _userId == Master.UserID;
        uiObj_btnReport.Active = uiObj_btnFriend.Active = !uiObj_self.Active;
        if (uiObj_self.Active) ShowPlayer(Master.Name, GLMisc.GetMyPortrait()?.id ?? 0, Master.Portrait_frameId);
        else AskForPlayer();
        LevelLooks.CountUp(uiLabel_damage, "{0}", in_data.v2);
        LevelLooks.CountUp(uiLabel_combo, "{0}", in_data.v3);
        LevelLooks.CountUp(uiLabel_beHit, "{0}", in_data.v4);
        LevelLooks.PlayCounting();
    }

    public void CB_report()
    {
        Interface.Selected = null;  // who reports nobody goes on with the next press, and isn't asked again
        UI_PopConfirm.Ask(Localization.Get("UI_LevelResult_reportAsk"), () =>
        {
            if (UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult) is not { } result) return;
            GLMisc.SetButtonEnable(uiObj_btnReport, false, true);
            result.Callback_report(_userId, Cheating, null);
        }, prefersNo: true);
    }

    public void CB_friend()
    {
        GLMisc.SetButtonEnable(uiObj_btnFriend, false, true);
        if (IsFriend) UI_FloatText.Tell(Name_FloatText.AlreadyFriend);
        else Singleton<MultiGroupPlayManager>.Get().Proto_makeFriend(_userId, Master.Name);
    }

    void AskForPlayer()
    {
        if (IsFriend) GLMisc.SetButtonEnable(uiObj_btnFriend, false, true);
        Singleton<MultiGroupPlayManager>.Get().Proto_getUserData(_userId, data =>
        {
            if (this.IsAlive() && UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_LevelResult) && data?.SUMMARY_DATA is { } player)
                ShowPlayer(player.name, player.portrait, player.box);
        });
    }

    void ShowPlayer(string name, int portraitId, int frameId)
    {
        uiLabel_name.Text = StrangerText.Plain(name);
        if (GLMisc.GetPortraitOrFrameData(portraitId) is { } portrait)
        {
            uiSprite_portrait.Source =
                UIAtlasMgr.Portrait_y.GetSprite(portrait.res.Split('|')[0] + GlobalConfig.PORTRAIT_SUFFIX__ROUND);
        }
        if (GLMisc.GetPortraitOrFrameData(frameId) is { } frame)
            uiSprite_frame.Source = UIAtlasMgr.PortraitPlayer.GetSprite(frame.res.Split('|')[0]);
    }
}
