namespace Kazro.Client.Combat;

/// <summary>The words and numbers that all parts of a battle share.</summary>
public static class DCombatDefine
{
    public enum State { Null, Think, Move, Attack, Hit, Status, Fail }

    /// <summary>The numbers are those on the wire.</summary>
    public enum Cmd { Move = 1, Shift, Turn, Stop, Attack, Fail, Switch, Respawn, Max }

    /// <summary>A command is to be run here, or has been sent and will come back as another.</summary>
    public enum CmdState { Exec, Sync }

    public enum EffectSource { None, Action, Hit, Buff, Scene, AI, SkillAux }

    /// <summary>Bit numbers in a bullet row's result.</summary>
    public enum BulletResult { Shift, State, Harm, Heal, Buff1, Buff2, Buff3, Buff4 }

    /// <summary>Specific goes by a character's alias; Aide are the own summons, Lord is the own owner.</summary>
    public enum TargetScheme { Hostile, None, Ally, Self, AllyWOSelf, All, Specific, Aide, Lord, HostileWONeutral }

    public enum BuffType
    {
        Vertigo, SpeedUp, HpChange, Cloaking, Armor, Invincible, Penetration, HitStrike, AttackCombo,
        ConstFloatHit, AtkHarm, LightHarm,
        DarkHarm, ChaosHarm, Reserved1, Terminate, AttrChange, Weaken, QTEReady, SpChange, RpChange,
        LockHp, DpChange, SuckHp, QpChange,
        Void = 30, Immune,
    }

    public enum SkillAuxCond { Start, HP, CriticalBy, Dodge, Critical, DodgeBy, Combo, Fail, SwitchOut, SwitchIn }

    public enum SkillInvoke { Press, Release, State, HitStrike, AIPress, AIRelease, Aux, AttackCombo }

    public enum SkillPhase { Ready, Prepare, Attack, Finish }

    public enum SkillTurnScheme { Still, OnceTarget, ContinualTarget, ContinualManual, OnceManual }

    public enum HitType { Normal, Launch, Float, Enhanced, Knockout, Raise }

    public enum HitShiftScheme { Skill, Distance, MotionRatio }

    // Whoever wants to replace a fighter's state holds his own priority against the state's.
    public const byte StatePriority_Null = 0;
    public const byte StatePriority_Think = 1;
    public const byte StatePriority_AutoMove = 4;
    public const byte StatePriority_Move = 5;
    public const byte StatePriority_Attack = 20;
    public const byte StatePriority_Hit = 40;
    public const byte StatePriority_StatusWeak = StatePriority_Hit;
    public const byte StatePriority_StatusNormal = 60;
    public const byte StatePriority_StatusVertigo = 61;
    public const byte StatePriority_StatusFloatUp = 62;
    public const byte StatePriority_Fail = 70;

    public const string VoiceCharEncounter = "Prefab/SkillSound/meet_monster_vo";
    public const string VoiceStep = "Prefab/SkillSound/footsteps_switch";
    public const string VoiceCharInSafe = "Prefab/SkillSound/swicth_run_vo";

    public const float CombatStateLagChange = 0, CombatStateLagChangeSmooth = 0.5f, CombatStateLagChangeTime = 3;

    /// <summary>Milliseconds for which QP stays after a gain.</summary>
    public static int QPHoldTime => GlobalConfig.Get("GLOBAL_CONFIG_QP_HOLDTIME");
    /// <summary>Milliseconds for which full QP keeps its two buffs.</summary>
    public static int QTETime => GlobalConfig.Get("GLOBAL_CONFIG_QTE_TIME");
    public static int BuffWeaken => GlobalConfig.Get("GLOBAL_CONFIG_WEAKEN_BUFFID");
    public static int BuffQTEReady => GlobalConfig.Get("GLOBAL_CONFIG_QTEREADY_BUFFID");
    /// <summary>The buff that ends a fighter.</summary>
    public static int BuffTerminate => GlobalConfig.Get("GLOBAL_CONFIG_TERMINATE_BUFFID");
}
