namespace Kazro.Client.Combat;

/// <summary>Opens a window of time in which a button means another action: this is how attacks chain.</summary>
public sealed class ActionEvent_inputRecorder() : ActionEvent(ActionEventType.InputRec)
{
    public const char SPLITE_CHAR = '$';

    public float RecordSeconds = 1;
    /// <summary>"1001$1002" sends a press of the action 1001 to 1002, "-1001$1003" its release to 1003.</summary>
    public List<string> ListTranslate = [];

    Dictionary<int, int>? _dictTransLate;

    public Dictionary<int, int> DictTransLate => _dictTransLate ??= Translate();

    Dictionary<int, int> Translate()
    {
        var map = new Dictionary<int, int>();
        foreach (string text in ListTranslate)
            if (text.Split(SPLITE_CHAR) is [string from, string to]) map.TryAdd(ActionData.Whole(from), ActionData.Whole(to));
        return map;
    }

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_recordInput>()?.Invoke(data, RecordSeconds, DictTransLate);

    public override void CopyFrom(ActionEvent? in_src)
    {
        base.CopyFrom(in_src);
        ListTranslate = [.. ListTranslate];
    }
}

/// <summary>An input window that is open.</summary>
public sealed class ActionEvent_inputRecorder_object(ActionData in_actionData, float in_lifeTime)
{
    float _passSeconds;

    public uint MyRemoteSerial { get; } = in_actionData.MyRemoteSerial;
    /// <summary>The timeline that opened it.</summary>
    public ActionData Mother => in_actionData;

    /// <summary>True when its time is over.</summary>
    public bool UpdateMe(float in_deltaTime) => in_lifeTime < (_passSeconds += in_deltaTime);

    /// <summary>It has closed; nothing comes of that.</summary>
    public void EndMe() { }
}
