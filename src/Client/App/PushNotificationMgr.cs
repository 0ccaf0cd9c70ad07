using System.Collections;

namespace Kazro.Client.App;

/// <summary>Tells a player who looks at something else when the stamina is full and when a world boss appears.</summary>
public sealed class PushNotificationMgr : Component
{
    /// <summary>A notice of the device that is still to come.</summary>
    sealed record Pending(string Title, string Body, DateTime DeliveryTime, TimeSpan? RepeatInterval);

    const int _MORE_SECONDS_ADD = 5;

    readonly List<Pending> _pending = [];

    /// <summary>Gives the token for notices from a server. This edition has none.</summary>
    public IEnumerator RequestDeviceToken(Action<string> token)
    {
        token("");
        yield break;
    }

    /// <summary>Shows a notice at a local date and time. A repeated one whose time is over begins with the next.</summary>
    public void SendLocalNotification(string title, string body, DateTime deliveryTime, TimeSpan? repeatInterval)
    {
        while (repeatInterval is { } interval && deliveryTime < Misc.LocalDateTime()) deliveryTime += interval;
        _pending.Add(new Pending(title, body, deliveryTime, repeatInterval));
    }

    /// <summary>Plans all notices anew.</summary>
    public void RegisterNotifications()
    {
        _pending.Clear();
        if (!Singleton<PlayerManager>.Valid()) return;
        MasterPlayer player = Singleton<PlayerManager>.Get().Master;
        PlanStamina(player);
        if (Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.Activity)) PlanWorldBosses(player);
    }

    protected override void OnCreated() => GameLoop.FocusChanged += FocusChanges;
    protected override void OnDestroyed() => GameLoop.FocusChanged -= FocusChanges;

    protected override void Update()
    {
        for (int i = _pending.Count - 1; i >= 0; i--)
        {
            Pending notice = _pending[i];
            if (notice.DeliveryTime > Misc.LocalDateTime()) continue;
            _pending.RemoveAt(i);
            GameLoop.Platform.ShowNotice(notice.Title, notice.Body);
            if (notice.RepeatInterval is { } interval)
                SendLocalNotification(notice.Title, notice.Body, notice.DeliveryTime + interval, interval);
        }
    }

    void FocusChanges(bool focused)
    {
        if (focused) _pending.Clear();  // he sees for himself
        if (!Singleton<StateManager>.Valid() || !Singleton<StateManager>.Get().ContainState<InGameState>()) return;
        if (!focused) RegisterNotifications();
        else if (Singleton<PlayerManager>.Valid()) Singleton<PlayerManager>.Get().Master.StartStaminiaLoopCheck(0);
    }

    void PlanStamina(MasterPlayer player)
    {
        // Without the time of the next point, the server is being asked for it.
        if (player.MaxStaminia <= 0 || player.Stamina >= player.MaxStaminia || player.StaminiaAddTime == 0) return;
        int missing = player.MaxStaminia - player.Stamina - 1;
        int seconds = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_STAMINA_RESTORE_TIME) * missing
            + (int)(player.StaminiaAddTime - Misc.GetServerTime_tsSec()) + _MORE_SECONDS_ADD;
        Plan("Code_pushNotify_staminia", Misc.GetServerTime_dt().AddSeconds(seconds), null);
    }

    void PlanWorldBosses(MasterPlayer player)
    {
        foreach (ProtoData_Activity_ActivityData boss in HintObject_Activity.ActivityWorldBossList)
        {
            if (boss.level_limit > player.ClearanceSubSystem.Level) continue;
            foreach (string time in (ReadOnlySpan<string>)[boss.daily_start_date1, boss.daily_start_date2])
                if (!string.IsNullOrEmpty(time))
                {
                    Plan("Code_pushNotify_worldBoss", Misc.TimeString2DataTime(time).AddSeconds(_MORE_SECONDS_ADD),
                        TimeSpan.FromDays(1));
                }
        }
    }

    void Plan(string key, DateTime time, TimeSpan? repeat) =>
        SendLocalNotification(Localization.Get(key + "_title"),
            Localization.Get(key + "_text").Replace("^", "\r\n"), time, repeat);
}
