namespace Kazro.Client.Players;

/// <summary>The values that a character fights with; factors are parts per 10,000.</summary>
public enum CharacterAttribKey
{
    HP, Attack, Critical, Dodge, LightDef, DarkDef, ChaosDef, Toughness, Hit,
    HPFactor, AttackFactor, LightDefFactor, DarkDefFactor, ChaosDefFactor,
    /// <summary>Sizes of the pools that skills draw on.</summary>
    SP, DP, RP, QP,
    /// <summary>Gain and losses of the pools by second.</summary>
    DPInc, RPDec, QPDec,
    CD, Max,
}
