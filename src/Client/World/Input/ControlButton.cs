namespace Kazro.Client.World;

/// <summary>The buttons of a pad, as the world's input names them; from 101 on the movable blocks of the battle screen.</summary>
public enum ControlButton
{
    Void = -1,
    A, B, Y, X, RB, LB, LT, RT, RS, LS, U, D, L, R, Start, Max,
    ChangeCharacter = 101, PlayerHP, BossHP, LevelTime, LongLevel, Combo, PlayerHead, PropertyUp, ChangeTeam, BattleAssist,
}
