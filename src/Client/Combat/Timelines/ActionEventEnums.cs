namespace Kazro.Client.Combat;

// Values in the events of action timelines. END counts them.

/// <summary>Attachment points on a model, by the names of its nodes.</summary>
public enum EnumEffectBindPoint
{
    v_root, v_hud, v_hit, v_Lweapon, v_Rweapon, v_body, v_Rweapon01, v_Lweapon01, v_mouth, v_Lfoot, v_Rfoot, v_head,
    v_special01, v_special02, v_warning, v_adorn1, v_adorn2, END,
}

/// <summary>An effect ends by its own time, or with the attack.</summary>
public enum EnumEffectEndCondition { EffectTime, AttackStatus, END }

public enum BulletEffectType { Fly, Target, Effect, END }

public enum MoveType { Forward, NearestEnemy, NearestFriend, END }

public enum EnumCheckType { Fail, Float, END }

public enum EnumFindTarget { Hostile, None, Ally, Self, Specific, Aide, Lord, END }

public enum EnumTurnScheme { Still, OnceTarget, ContinualTarget, ContinualManual, Begin, OnceManual, END }
