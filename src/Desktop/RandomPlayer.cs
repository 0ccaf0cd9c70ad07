/*
 * Turns one random number from 0 to 99 per step into at most one order for the manually controlled
 * combater; 36 and above give none.
 */
namespace Kazro.Desktop;

/// <summary>
/// Steers the local team as a child would: mostly towards the enemy and at the attack button, else at anything.
/// </summary>
sealed class RandomPlayer(int seed)
{
    const float Reach = 2.5f;

    readonly SeededRandom _random = new(seed);
    readonly List<DCombater> _enemies = [];

    /// <summary>Once before each step.</summary>
    public void Act()
    {
        DCombatManager combat = Singleton<DCombatManager>.Get();
        int roll = _random.Next(0, 100);
        if (combat.GetManualCombater() is not { BindChar: { } own } player) return;
        // The bounds are cumulative: button X gets 12 rolls in 100, a random button 6. Roll 22
        // switches only one time in three and otherwise falls through to the walk, which 23 to 35
        // also reach.
        if (roll < 12) combat.ManualAttack(player, (int)ControlButton.X, true);
        else if (roll < 18) combat.ManualAttack(player, _random.Next(0, (int)ControlButton.RS + 1), _random.Next(0, 4) > 0);
        else if (roll < 20) combat.ManualMove(player, AnyDirection(), _random.Next(0, 4) > 0);
        else if (roll < 21) combat.ManualTurn(player, AnyDirection());
        else if (roll < 22) combat.ManualStop(player);
        else if (roll < 23 && _random.Next(0, 3) == 0) combat.ManualSwitch(player.Team!.ID, _random.Next(1, Team.Seats));
        else if (roll < 36)
        {
            _enemies.Clear();
            combat.GetValidHostileCombaters(own, false, _enemies);
            // Only the first listed enemy counts. Height is dropped before normalizing, so the
            // direction stays level.
            if (_enemies is [{ BindChar: { } enemy }, ..] && own.Distance(enemy) > Reach)
                combat.ManualMove(player, Exact.Normalize((enemy.Position - own.Position) with { Y = 0 }), true);
        }
    }

    Vector3 AnyDirection() => Exact.Rotate(Vector3.UnitZ, Rotations.AngleAxis(_random.Next(0, 360), Vector3.UnitY));
}
