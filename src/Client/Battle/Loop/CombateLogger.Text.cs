using System.Reflection;
using System.Text;

namespace Kazro.Client.Battle;

// The record in words.
public sealed partial class CombateLogger
{
    /// <summary>
    /// Names the first step, fighter and value in which two records differ; none when they agree as far as both go.
    /// </summary>
    public static string? FirstDifference(List<FrameData> one, List<FrameData> other)
    {
        foreach ((FrameData a, FrameData b) in one.Zip(other))
        {
            if (a.Hash == b.Hash) continue;
            string step = $"step {a.ClientFrameID}";
            foreach ((FrameEndData x, FrameEndData y) in a.ListFrameData.Zip(b.ListFrameData))
                foreach (FieldInfo value in typeof(FrameEndData).GetFields())
                    if (!Equals(value.GetValue(x), value.GetValue(y)))
                    {
                        return $"{step}, fighter {x.Serial} ({x.Name}, {x.State}): {value.Name} is {value.GetValue(x)} and "
                            + $"{value.GetValue(y)}";
                    }
            if (a.ListFrameData.Count != b.ListFrameData.Count)
                return $"{step}: {a.ListFrameData.Count} and {b.ListFrameData.Count} fighters";
            return $"{step}: the numbers drawn are [{string.Join(' ', a.Randoms)}] and [{string.Join(' ', b.Randoms)}]";
        }
        return null;
    }

    string ToText()
    {
        var text = new StringBuilder();
        foreach (FrameData f in listFrameLog)
        {
            text.Append($"-------------------------{f.ClientFrameID}-------------------------\n");
            text
                .Append($"ClientFrameID : {f.ClientFrameID}        ServerFrameID : {f.ServerFrameID}        "
                    + $"IntValueSinceStartup : "
                    + $"{f.DoubleValueSinceStartup}\n");
            text
                .Append($"TimeScale : {f.TimeScale}        TimeScaleTimeLeft : {f.TimeScaleTimeLeft}        RealDeltaTime : "
                    + $"{f.RealDeltaTime}\n\n");
            if (f.Randoms.Count > 0) Block("Randoms", f.Randoms.Select(static n => $"{n}"), "\n");
            Block("Teams", f.TeamIDs.Select(static id => $"{id}"), "\n");
            string times =
                $"   ClientFrameTime:{f.ClientFrameTime}      ServerFrameTime:{f.ServerFrameTime}    FrameInfoID:{f.FrameInfoID}";
            if (f.ExecActions.Count > 0 || f.FrameInfoID != 0)
                Block("ExecAction", [times, .. f.ExecActions.Select(logAciton)], "\n");
            Block("FrameEnd", f.ListFrameData.Where(static end => !end.Name.Contains("核心")).Select(Line), "\n");
            if (f.OnTrigger.Count > 0) Block("OnTriggerEnter", f.OnTrigger.Select(Line), "");
            if (f.ConfirmHitIDs.Count > 0) Block("Attacker", f.ConfirmHitIDs.Select(static id => $"ID:{id}"), "");
            if (f.GitHitIDs.Count > 0) Block("GetHit", f.GitHitIDs.Select(static id => $"ID:{id}"), "");
            if (f.Events.Count > 0) Block("Events", f.Events, "");
        }
        return text.ToString();

        void Block(string title, IEnumerable<string> lines, string gap)
        {
            text.Append(title).Append("\n{\n");
            foreach (string line in lines) text.Append(line).Append('\n');
            text.Append("}\n").Append(gap);
        }
    }

    static string Line(TriggerData t) => $"ID:{t.Serial}   Prefab:{t.PrefabName}    TriggerName:{t.TriggerName}  Delay:{t.Delay}";

    static string Line(FrameEndData e) =>
        $"   ID: {e.Serial}       Name:{e.Name}       State:{e.State}       Pos:({e.PosX},{e.PosY},{e.PosZ})       "
        + $"Rot:({e.RotX},{e.RotY},{e.RotZ},{e.RotW})";

    static string logAciton(FrameActionData a) => $"   ID:{a.RemoteSerial}       {a.Type}" + a.Type switch
    {
        "Move" =>
            $"Desc({a.MoveDescX},{a.MoveDescY},{a.MoveDescZ}) Speed({a.MoveSpeed}) Smooth({a.MoveSmooth}) "
                + $"WithRunAction({a.MoveWithRunAction})",
        "Attack" => $"AttackName({a.AttackName})  AttackTarget({a.AttackTarget})  AttackHitBoxPath({a.AttackHitBoxPath}) "
            + $"Dir({a.AttackRefDirX},{a.AttackRefDirY},{a.AttackRefDirZ})",
        _ => "",
    };
}
