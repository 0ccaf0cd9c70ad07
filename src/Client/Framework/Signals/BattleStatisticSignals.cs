namespace Kazro.Client.Framework;

// What happened in this battle, counted by listeners that exist once somebody has asked for them.

/// <summary>Asks for a listener of a kind.</summary>
public delegate void Signal_BattleStatistic__createStatistic(int in_type, int in_addedParam);

public delegate void Signal_BattleStatistic__beHit(int in_userId, int in_totalValue);
public delegate void Signal_BattleStatistic__beHitByTrap(int in_totalValue);
public delegate void Signal_BattleStatistic__bePunchBack(int in_totalValue);
public delegate void Signal_BattleStatistic__breakArmor(int in_totalValue);
public delegate void Signal_BattleStatistic__combo(int in_userId, int in_max, int in_thisTime);
public delegate void Signal_BattleStatistic__damageInSec(int in_max);
public delegate void Signal_BattleStatistic__hitWithFly(int in_max);
public delegate void Signal_BattleStatistic__killEnemyInSec(int in_max);
public delegate void Signal_BattleStatistic__parry(int in_totalValue);
public delegate void Signal_BattleStatistic__teamDead(int in_totalValue);
public delegate void Signal_BattleStatistic__useOugiSkill(int in_totalValue);
public delegate void Signal_BattleStatistic__useQte(int in_totalValue);
