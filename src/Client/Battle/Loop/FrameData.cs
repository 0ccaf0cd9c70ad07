using Kazro.Protocol;

namespace Kazro.Client.Battle;

/// <summary>All steps of a recorded battle.</summary>
public sealed class CombateData
{
    public List<FrameData> listFrameLog = [];
}

/// <summary>What happened in one step.</summary>
public sealed class FrameData
{
    public uint ClientFrameID, ServerFrameID;
    /// <summary>Microseconds.</summary>
    public long ClientFrameTime, ServerFrameTime;
    /// <summary>The trees' clock.</summary>
    public double DoubleValueSinceStartup;
    /// <summary>The server frame that was run in it; 0 for none.</summary>
    public uint FrameInfoID;
    public float TimeScale, TimeScaleTimeLeft, RealDeltaTime;
    public List<TriggerData> OnTrigger = [];
    public List<int> TeamIDs = [];
    public List<uint> UpdatorIDs = [];
    public List<int> Randoms = [];
    public List<FrameActionData> SubmitActions = [], ExecActions = [];
    public List<FrameEndData> ListFrameData = [];
    /// <summary>Who has hit, and who was hit.</summary>
    public List<uint> ConfirmHitIDs = [], GitHitIDs = [];
    public List<string> Events = [];
    /// <summary>See <see cref="StepHash"/>.</summary>
    public ulong Hash;
}

/// <summary>A command.</summary>
public sealed class FrameActionData
{
    public uint RemoteSerial;
    public string Type = "Null", AttackName = "Null";
    public uint AttackTarget;
    public string AttackHitBoxPath = "Null";
    public float AttackRefDirX, AttackRefDirY, AttackRefDirZ;
    public float MoveDescX, MoveDescY, MoveDescZ, MoveSpeed;
    public int MoveSmooth;
    public bool MoveWithRunAction;

    public static FrameActionData Of(DCombatCmd cmd) =>
        new() { Type = cmd.Type.ToString(), RemoteSerial = cmd.Core?.Self.RemoteSerial ?? 0 };

    public static FrameActionData Of(CombatAction action)
    {
        var data = new FrameActionData { Type = action.CmdType.ToString(), RemoteSerial = action.RemoteSerial };
        if (action.Attack is { SkillActionId: var id } attack)
        {
            data.AttackName = Singleton<DataHub>.Get().GetData<GameData_Skill>(id) is { } skill ? $"{skill.name}({id})" : $"{id}";
            data.AttackTarget = attack.Target;
            data.AttackHitBoxPath = attack.HitBoxPath;
            if (attack.RefDir is { } dir) (data.AttackRefDirX, data.AttackRefDirY, data.AttackRefDirZ) = (dir.X, dir.Y, dir.Z);
        }
        if (action.Move is { Dest: [var first, ..] } move)
        {
            (data.MoveDescX, data.MoveDescY, data.MoveDescZ) = (first.X, first.Y, first.Z);
            data.MoveSpeed = move.Speed;
            data.MoveSmooth = move.Smooth;
            data.MoveWithRunAction = move.WithRunAction;
        }
        return data;
    }
}

/// <summary>A fighter at the end of a step.</summary>
public sealed class FrameEndData
{
    public uint Serial;
    public string Name = "Null", State = "Null";
    public float PosX, PosY, PosZ, RotX, RotY, RotZ, RotW;
    public float TimeScale = 1, TimeScaleTimeLeft, ActionTimeScale = 1, ActionTimeScaleTimeLeft;
    public long Hp;
    public int Qp, StateNum, Buffs;

    public static FrameEndData Of(DCombater combater)
    {
        if (combater.BindChar?.ActiveModel?.CachedTrans is not { LocalPosition: var pos, Rotation: var rot }) return new();
        return new()
        {
            Serial = combater.RemoteSerial,
            Name = combater.Data.name,
            State = combater.CurState is DCombaterStateAttack attack ? $"Attack({attack.Action})" : combater.State.ToString(),
            PosX = pos.X,
            PosY = pos.Y,
            PosZ = pos.Z,
            RotX = rot.X,
            RotY = rot.Y,
            RotZ = rot.Z,
            RotW = rot.W,
            TimeScale = combater.TimeScale,
            TimeScaleTimeLeft = combater.TimeScaleTimeLeft,
            ActionTimeScale = combater.ActionTimeScale,
            ActionTimeScaleTimeLeft = combater.ActionTimeScaleTimeLeft,
            Hp = combater.Hp,
            Qp = combater.Qp,
            StateNum = combater.StateNum,
            Buffs = combater.BuffCount,
        };
    }
}

/// <summary>Somebody has entered a trigger.</summary>
public sealed class TriggerData
{
    public uint Serial;
    public string PrefabName = "Null";
    public string? TriggerName;
    public float Delay;
}
