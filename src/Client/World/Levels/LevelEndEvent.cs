namespace Kazro.Client.World;

/// <summary>Why a level ends.</summary>
public enum LevelEndEvent { DramaEnd, TimeOut, PlayerDead, RedDead, BossDead, MonsterGroupKill, WorldBossDead }
