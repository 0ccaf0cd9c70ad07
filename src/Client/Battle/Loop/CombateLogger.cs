using System.Text.Json;
using Kazro.Protocol;

namespace Kazro.Client.Battle;

/// <summary>
/// Records a battle step by step, for a developer who looks for where two runs part. It does nothing until it is told to play.
/// </summary>
public sealed partial class CombateLogger
{
    static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>Goes into the names of files.</summary>
    public static long SceneID = -1;

    public readonly CombateData combateData = new();
    readonly List<DCombater> listCombaters = [];
    FrameData? curFrameData;

    public bool played { get; private set; }
    public List<FrameData> listFrameLog => combateData.listFrameLog;

    FrameData? Open => played ? curFrameData : null;
    static string DataFolder => GameLoop.Platform.Folders.Data;

    /// <summary>Begins a new record, with the fighters that are there.</summary>
    public void Play()
    {
        played = true;
        curFrameData = null;
        combateData.listFrameLog = [];
        listCombaters.Clear();
        if (Singleton<DCombatManager>.Valid()) listCombaters.AddRange(Singleton<DCombatManager>.Get().GetCombaterPool());
    }

    public void Stop() => played = false;

    public void FrameStart(uint clientFrame, uint serverFrameID, double clock)
    {
        Debug.Log($"CombateLogger FrameStart:{clientFrame}");
        if (played)
        {
            listFrameLog.Add(curFrameData = new FrameData
            {
                ClientFrameID = clientFrame,
                ServerFrameID = serverFrameID,
                DoubleValueSinceStartup = clock,
            });
        }
    }

    public void RecordTimeScale(float timeScale, float timeScaleTimeLeft, float realDeltaTime)
    {
        if (Open is { } frame)
        {
            frame.TimeScale = timeScale;
            frame.TimeScaleTimeLeft = timeScaleTimeLeft;
            frame.RealDeltaTime = realDeltaTime;
        }
    }

    public void RecordFrameTime(long serverFrameTime, uint frameInfoID)
    {
        if (Open is not { } frame) return;
        frame.FrameInfoID = frameInfoID;
        frame.ServerFrameTime = serverFrameTime;
        frame.ClientFrameTime = frame.ClientFrameID * GlobalConfig.COMBAT_CLIENT_FRAME_INTERVAL;
    }

    public void SubmitCmd(CombatAction action) => Open?.SubmitActions.Add(FrameActionData.Of(action));
    public void SubmitCmd(DCombatCmd cmd) => Open?.SubmitActions.Add(FrameActionData.Of(cmd));
    public void ExecCmd(CombatAction action) => Open?.ExecActions.Add(FrameActionData.Of(action));
    public void ExecCmd(DCombatCmd cmd) => Open?.ExecActions.Add(FrameActionData.Of(cmd));
    public void RecordRandom(int value) => Open?.Randoms.Add(value);
    public void RecordUpdatorID(uint id) => Open?.UpdatorIDs.Add(id);
    public void RecordTemID(int id) => Open?.TeamIDs.Add(id);
    public void RecordConfirmHit(uint serial) => Open?.ConfirmHitIDs.Add(serial);
    public void RecordGetHit(uint serial) => Open?.GitHitIDs.Add(serial);

    public void RecordEvent(string? text)
    {
        if (!string.IsNullOrEmpty(text)) Open?.Events.Add(text);
    }

    public void RecordTrigger(Character? character, string? prefabName, string? triggerName, float delay)
    {
        if (character == null) return;
        Open?.OnTrigger.Add(new TriggerData
        {
            Serial = character!.RemoteSerial,
            Delay = delay,
            PrefabName = string.IsNullOrEmpty(prefabName) ? "Null" : prefabName,
            TriggerName = string.IsNullOrEmpty(triggerName) ? null : triggerName,
        });
    }

    public void AddCombater(DCombater combater)
    {
        if (played) listCombaters.Add(combater);
    }

    public void FrameEnd()
    {
        if (Open is not { } frame || !Singleton<DCombatManager>.Valid()) return;
        listCombaters.RemoveAll(static combater => combater.BindChar is null);
        frame.ListFrameData.AddRange(listCombaters.Select(FrameEndData.Of));
        frame.Hash = StepHash.Of(Singleton<DCombatManager>.Get());
    }

    /// <summary>Writes the record as text, and ends it.</summary>
    public void SerializationLog(string? path = null)
    {
        if (played) LogIO(ToText(), path);
    }

    public void SerializationJson(string? path = null, string fileNmae = "/LogJson.txt") =>
        Write(path ?? DataFolder, fileNmae, JsonSerializer.Serialize(combateData, Json));

    public void LogIO(string text, string? path = null, string? fileNmae = null)
    {
        if (!played) return;
        Stop();
#pragma warning disable RS0030 // A file's name.
        Write(path ?? Path.Combine(DataFolder, "CombatLog"), fileNmae ?? $"/{SceneID}-{Clock.LocalNow:hh-mm-ss}.txt", text);
#pragma warning restore RS0030
    }

    /// <summary>What <see cref="SerializationJson"/> has written.</summary>
    public static List<FrameData> Read(string file) =>
        JsonSerializer.Deserialize<CombateData>(File.ReadAllText(file), Json)?.listFrameLog ?? [];

    static void Write(string folder, string fileName, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(folder + fileName))!);
        File.WriteAllText(folder + fileName, text);
    }
}
