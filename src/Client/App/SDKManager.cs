using ANTIADDI_TYPE = Kazro.Protocol.ANTIADDI_TYPE;

namespace Kazro.Client.App;

/// <summary>What the platform says of the account, and the gate server's notice to those who may not play on.</summary>
public sealed class SDKManager : IDisposable
{
    const float NoticeDelay = 30;

    public SDKManager() =>
        Singleton<GameOnlineManager>.Get().SubscribeMsg<GATE_SC_NotifyAntiAddiMsg>(Cmd.GateScNotifyAntiaddi,
            network_NotifyAntiAddi);

    /// <summary>Sent with the socket login; this edition never sets it.</summary>
    public int AntiAddi { get; set; }

    public void Dispose() =>
        Singleton<GameOnlineManager>.Get().UnsubscribeMsg<GATE_SC_NotifyAntiAddiMsg>(Cmd.GateScNotifyAntiaddi,
            network_NotifyAntiAddi);

    void network_NotifyAntiAddi(GATE_SC_NotifyAntiAddiMsg message)
    {
        if (message.Type is not ((int)ANTIADDI_TYPE.Guest or (int)ANTIADDI_TYPE.Teenager)) return;
        if (UIMgr.GetUI<UI_City>(Name_UI.UI_City) is not null) ShowNotice();
        else GameTimer.Create(NoticeDelay, null, ShowNotice);
    }

    static void ShowNotice() => UI_PopConfirm.Tell("请重新登陆，完成实名信息", static () => SceneSingleton<KZMain>.Get()!.Restart());
}
