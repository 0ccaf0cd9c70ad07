namespace Kazro.Client.Combat;

/// <summary>Kinds of <see cref="GameData_Skill"/>; Ref takes everything from the skill that it refers to.</summary>
public enum SkillType { Normal, Attack, Dodge, Shield, QTE, Ougi, Condition, Ref }
