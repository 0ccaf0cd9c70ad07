namespace Kazro.Client.Combat;

/// <summary>One combatant of a battle, and the bus of its own signals.</summary>
public class DCombater : SignalManager
{
    public GameData_Character? Data { get; init; }
}
