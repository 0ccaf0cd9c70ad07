namespace Kazro.Client.Combat;

/// <summary>One combatant of a battle, and the bus of its own signals.</summary>
public class DCombater : SignalManager
{
    public GameData_Character? Data { get; init; }
    public Character? BindChar => null;
    public Camp Camp => Camp.Void;
    public bool Valid => false;
    public bool Alive => false;
    public bool InvalidOrFail => !Valid;
    /// <summary>Nobody sees it.</summary>
    public bool Cloaking => false;
    /// <summary>Whom its skills are aimed at.</summary>
    public DCombater? SkillTarget => null;

    /// <summary>Ends what it is doing.</summary>
    public void RequestStop() { }
    public void StartCombat() { }
    /// <summary>It neither fights nor thinks until <see cref="StartCombat"/>.</summary>
    public void ShutdownCombat() { }
}
