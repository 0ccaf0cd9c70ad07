namespace Kazro.Client.World;

/// <summary>The marker that the level's guide points to. There is one at a time: the one that appeared last.</summary>
public sealed class WorldGuideMarker : WorldMarker
{
    public static WorldGuideMarker? Current { get; private set; }

    /// <summary>Monsters march on this place: those near it are to be stopped first.</summary>
    public bool isGuarded;

    protected override void OnEnabled() => Current = this;
    protected override void OnDisabled() => Current = null;
}
