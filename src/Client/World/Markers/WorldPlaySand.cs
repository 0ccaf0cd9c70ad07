namespace Kazro.Client.World;

/// <summary>A play area: everything on its front side. Whoever leaves it is put back at one of its markers.</summary>
public sealed class WorldPlaySand : WorldMarkerArray
{
    public static WorldPlaySand? Current { get; private set; }

    protected override void OnEnabled()
    {
        Current = this;
        Signals.Find<Signal_World__PlaySandEnter>()?.Invoke();
    }

    protected override void OnDisabled()
    {
        Signals.Find<Signal_World__PlaySandExit>()?.Invoke();
        Current = null;
    }

    /// <summary>True on the front side, whatever the height.</summary>
    public bool InBox(Character character) =>
        Exact.Dot((character.Position - Transform.Position) with { Y = 0 }, Transform.Forward) > 0;

    /// <summary>Counts on from the first behind the last; none in an area without markers.</summary>
    public WorldMarker? GetMarker(int index) => array.Length == 0 ? null : array[index % array.Length];
}
