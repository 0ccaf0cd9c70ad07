namespace Kazro.Client.Ui;

/// <summary>The guild.</summary>
public class UI_Guild : Component
{
    /// <summary>The player's guild as the server told it last, none outside one.</summary>
    public static ProtoData_Guild__myGuildInfo? MyGuildInfo { get; private set; }
    /// <summary>Guilds that the player can't join yet: -1 for all, after leaving one.</summary>
    public static int[]? QuitGuildList { get; private set; }
    /// <summary>When that ends, in Unix seconds.</summary>
    public static long JoinLimitTimeStamp { get; private set; }

    /// <summary>Fills the screen anew.</summary>
    public void BeginInit() { }

    /// <summary>Asks for the player's guild.</summary>
    /// <param name="in_fromLogin">A refusal ends the login.</param>
    public static void Proto_Guild__myGuildInfo(Action? in_action, bool in_fromLogin)
    {
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Guild__myGuildInfo>(Net.Proto_Guild__myGuildInfo.GetUrl(), (body, errorOrResult) =>
        {
            MyGuildInfo = null;
            if (body.RESULT != 1)
            {
                if (in_fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
                else Debug.LogError("Response error: " + errorOrResult);
                return;
            }
            if (body.DATA is { } data)
            {
                if (data.guildUserInfo is not null && data.guildInfo?.id >= 1) MyGuildInfo = data;
                QuitGuildList = data.quitGuildList;
                JoinLimitTimeStamp = Singleton<GameOnlineManager>.Get().ApiServerTimeSec + data.joinLimitSec;
            }
            in_action?.Invoke();
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        });
    }
}
