using System.Collections;
using System.Collections.Frozen;
using System.Globalization;

namespace Kazro.Client.Net;

/// <summary>What the player sees when the game server refuses something, or doesn't answer.</summary>
public static class ApiServerErrorHandler
{
    const float AskAgainDelay = 0.5f;

    /// <summary>Codes with a message of their own, whose key ends in the code.</summary>
    static readonly FrozenSet<int> Texts = new[]
    {
        -1003, -10011, -10025, -10026, -10027, -10028, -10032, -10033, -10035, -10036, -10037, -10039, -10047, -10049,
        -10051, -10052, -10053, -10061, -10072, -10088, -10100, -10102, -10127, -10139, -10140, -10201, -10236,
        -10240, -10248, -10249, -10250, -10251, -10263, -10264, -10265, -10267, -10268, -10269, -10270, -10271,
        -10272, -10302, -10303, -10327, -10328, -10687, -10803, -10805, -10806, -10808, -10809, -10810, -10811,
        -10816, -10830, -10833, -10834, -10836, -10850, -14003, -14005, -14006, -15201, -15202, -15203, -15204,
        -15205, -15900, -15920, -15930, -15940, -16001, -16002, -16004, -16005, -16006, -16007, -16008, -16009,
        -16010, -16011, -16012, -16013, -16014, -16015, -16016, -16017, -16018, -16019, -16100, -16101,
    }.ToFrozenSet();

    /// <summary>Codes with another's message.</summary>
    static readonly FrozenDictionary<int, string> TextOfCode = new Dictionary<int, string>
    {
        [-10074] = Name_FloatText.NoStamina2,
        [-10113] = Name_FloatText.NotEnoughItem,
        [-10831] = Name_FloatText.NotEnoughItem,
        [-10215] = Name_FloatText.EquiplevelMax,
        [-15100] = Name_FloatText.SettingCodeInvalid,
        [-15101] = Name_FloatText.SettingCodeNotExist,
        [-15102] = Name_FloatText.SettingCodeChannelInvalidate,
        [-15103] = Name_FloatText.SettingCodeServeridInvalidate,
        [-15104] = Name_FloatText.SettingCodeGroupInvalidate,
        [-15105] = Name_FloatText.SettingCodeInvalidate,
        [-16003] = "FloatText__server16001",
        [-10807] = "FloatText__server10806",
        [-10812] = "FloatText__server10806",
        [-10202] = "FloatText__server10201",
        [-10065] = "FloatText__server10271",
        [-10059] = "FloatText__server10049",
        [-14004] = "FloatText__server10328",
        [-15401] = "FloatText__server10328",
        [-15502] = "FloatText__server10328",
    }.ToFrozenDictionary();

    /// <summary>Codes that the sender deals with alone.</summary>
    static readonly FrozenSet<int> Silent = new[]
    {
        14, -9998, -9999, -10029, -10030, -10031, -10034, -10121, -10126, -10252, -10290, -10309, -10315, -10400,
        -10662, -10680, -10692, -10802, -10817, -14007, -15004, -15005, -15301, -15702, -140010,
    }.ToFrozenSet();

    /// <summary>Reacts to an answer other than success; the sender's callback still runs.</summary>
    public static void HandleResultError(Proto_Base proto)
    {
        if (!SceneSingleton<UIMgr>.Valid()) return;
        int code = proto.RESULT;
        Singleton<CrossDayUpdateManager>.Get().UpdateAfterRefusal(proto);
        if (Silent.Contains(code)) return;
        if (Texts.Contains(code))
        {
            UI_FloatText.Tell("FloatText__server" + (-code).ToString(CultureInfo.InvariantCulture));
            return;
        }
        if (TextOfCode.TryGetValue(code, out string? key))
        {
            UI_FloatText.Tell(key);
            return;
        }
        switch (code)
        {
            case -10:
                AskToRestart("FloatText__bundleUpdate");
                break;
            case -1002:
                UI_FloatText.Tell(Name_FloatText.TitleBanLogin, proto.ERROR_MESSAGE ?? "");
                break;
            case Code.SessionUnknown:
                AskToRestart("FloatText__server1004");
                break;
            case -9991:
                AskToRestart("FloatText__server9991");
                break;
            case Code.SignedInElsewhere:
                MessageManager.DuplicateLogin9012();
                break;
            case Code.NoStamina or Code.NotEnough:
                OfferStamina();
                break;
            case Code.TaskTakenAlready:
                Debug.LogError("任务重复接取");
                break;
            default:
                string text = string.Format(CultureInfo.InvariantCulture,
                    Localization.Get("Code_ApiServerErrorHandler__serverError"), code);
                UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
                UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("NET_ERROR", text, null, -1, null, -1);
                break;
        }
    }

    /// <summary>Asks whether to try again or to restart the game; ends when the player wants to try again.</summary>
    public static IEnumerator HandleNetworkError(string txtKey, string againKey = "UI_PopConfirm__connect")
    {
        if (!SceneSingleton<UIMgr>.Valid()) yield break;
        PauseBattle(true);
        bool halt = true;
        yield return AskUntil(() => !halt, () => UI_PopConfirm.Ask(Localization.Get(txtKey),
            againKey, () =>
            {
                PauseBattle(false);
                halt = false;
            },
            "UI_PopConfirm__toTitle", () =>
            {
                PauseBattle(false);
                SceneSingleton<KZMain>.Get()!.Restart();
            }));
    }

    /// <summary>Says that the game can't go on; the only way is out.</summary>
    public static IEnumerator HandleApiRuntimeError(string txtKey)
    {
        if (!SceneSingleton<UIMgr>.Valid()) yield break;
        bool halt = true;
        yield return AskUntil(() => !halt, () => UI_PopConfirm.Tell(Localization.Get(txtKey), () =>
        {
            halt = false;
            GLMisc.QuitGame();
        }));
    }

    // The back key or another dialog may take this one away unanswered; the game waits for the answer, so it comes again.
    static IEnumerator AskUntil(Func<bool> answered, Action ask)
    {
        while (!answered())
        {
            ask();
            do yield return null;
            while (!answered() && UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_PopConfirm));
            if (!answered()) yield return Wait.RealSeconds(AskAgainDelay);
        }
    }

    static void OfferStamina()
    {
        if (UIMgr.GetUI<Component>(Name_UI.UI_Teleport) == null)
        {
            UI_FloatText.Tell(Name_FloatText.NotEnoughItem);
            return;
        }
        int item = GLMisc.GetPackageHaveStaminiaItem();
        if (item <= 0) UI_FloatText.Tell(Name_FloatText.NoStamina2);
        else if (!UI_Tooltip_exchange.OpenExchangeTip(item)) UI_Tooltip_use.Offer(item);
    }

    static void PauseBattle(bool pause)
    {
        if (pause) DCombatFramePlayer.Current?.HoldPause(typeof(ApiServerErrorHandler));
        else DCombatFramePlayer.Current?.ReleasePause(typeof(ApiServerErrorHandler));
    }

    /// <summary>After these results there is no way on but a restart, and the player is told so.</summary>
    public static bool EndsSession(int result) => result is -10 or -1004 or -9991 or -9012;

    /// <summary>The session is over: shows the text of a key with one button, which restarts the game.</summary>
    public static void AskToRestart(string key)
    {
        LoginProcess.LeaveGate();
        UI_PopConfirm.Tell(Localization.Get(key), static () => SceneSingleton<KZMain>.Get()!.Restart());
    }
}
