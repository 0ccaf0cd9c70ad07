using System.Globalization;

namespace Kazro.Client.Combat;

public enum ActionType { Physics_normal, Magic_normal, Physics_ultimate, Magic_ultimate, Physics_equip, Magic_equip }

public enum ActionTrait { Harm, Heal, Teleport, Summon, Buff }

public enum ActionFollowEffect { None, PunchBack, FlyBack }

/// <summary>
/// An action timeline: keys at frame positions, each with events. Fighters play copies that share the asset's keys.
/// </summary>
public sealed class ActionData : DataAsset
{
    public const string ACTION_FILE_RESOURCE_PATH = "Action/",
        ACTION_FILE_PATH = "/GameData/Resources/" + ACTION_FILE_RESOURCE_PATH;
    public const int FRAME_PER_SEC = 30;

    [Authored] ActionLine? _actionLine = new();

    // What its author noted; playing asks none of them.
    public ActionType ActionType;
    public ActionTrait ActionTrait;
    public ActionFollowEffect ActionFollowEffect;
    public float BackDistance, BackSeconds;

    public ActionLine? ActionLine => _actionLine;
    /// <summary>The fighter that plays it.</summary>
    public uint MyRemoteSerial { get; private set; }
    /// <summary>How often it has been given back.</summary>
    internal int Turn { get; set; }
    public bool End { get; private set; }
    public float PassSeconds { get; private set; }
    /// <summary>The input windows that it opened and that are still open.</summary>
    public List<ActionEvent_inputRecorder_object> InputRecorders { get; } = [];

    public void Reset()
    {
        MyRemoteSerial = 0;
        End = false;
        PassSeconds = 0;
        InputRecorders.Clear();
    }

    public void SetRemoteSerial(uint in_host) => MyRemoteSerial = in_host;
    public void UpdateTime(float in_deltaTime) => PassSeconds += in_deltaTime;
    public void SetEnd(ActionData in_data) => End = true;
    public void AddInputRecorder(ActionEvent_inputRecorder_object iro) => InputRecorders.Add(iro);
    public void RemoveInputRecorder(ActionEvent_inputRecorder_object iro) => InputRecorders.Remove(iro);

    /// <summary>One to play: with a time of its own, and the same keys.</summary>
    public ActionData Clone() => new()
    {
        _actionLine = _actionLine,
        ActionType = ActionType,
        ActionTrait = ActionTrait,
        ActionFollowEffect = ActionFollowEffect,
        BackDistance = BackDistance,
        BackSeconds = BackSeconds,
    };

    /// <summary>Takes keys of its own, to be changed.</summary>
    public void CopyFrom(ActionData? in_src)
    {
        if (in_src == null) return;
        var line = new ActionLine();
        line.CopyFrom(in_src!._actionLine);
        _actionLine = line;
        ActionType = in_src.ActionType;
        ActionTrait = in_src.ActionTrait;
    }

    public static int Frame2MS(int in_frame) => in_frame * 1000 / FRAME_PER_SEC;

    /// <summary>The first frame that doesn't begin before that time.</summary>
    public static int MS2Frame(int in_timeInMilliSec)
    {
        int frame = in_timeInMilliSec * FRAME_PER_SEC / 1000;
        return frame + in_timeInMilliSec.CompareTo(Frame2MS(frame));
    }

    /// <summary>"2.05" is 2050; what is no digit counts 0.</summary>
    public static int Sec2MS(string? in_sec)
    {
        if (in_sec?.Split('.') is not [string seconds, string fraction]) return Whole(in_sec) * 1000;
        int Digit(int place) => place < fraction.Length && char.IsAsciiDigit(fraction[place]) ? fraction[place] - '0' : 0;
        return Whole(seconds) * 1000 + Digit(0) * 100 + Digit(1) * 10 + Digit(2);
    }

    public static string MS2Sec(int in_ms) => string.Create(CultureInfo.InvariantCulture, $"{in_ms / 1000}.{in_ms % 1000:000}");

    public static string GetActionFilePath_resource(string in_actionId) => ACTION_FILE_RESOURCE_PATH + in_actionId;
    public static string GetActionFilePath_full(string in_actionId) =>
        $"{GameLoop.Platform.Folders.Package}{ACTION_FILE_PATH}{in_actionId}.asset";

    public static string GetActionFilePath_asset(string in_actionId)
    {
        string full = GetActionFilePath_full(in_actionId);
        return full[Math.Max(0, full.IndexOf("Assets", StringComparison.Ordinal))..];
    }

    internal static int Whole(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
