namespace Kazro.Client.Players;

/// <summary>A node that knows by itself whether something waits.</summary>
public abstract class HintObjectLeaf : HintObject
{
    public sealed override bool Leaf => true;

    internal sealed override bool Report(Signal_Player__HintObjectInstigated report)
    {
        bool state = CheckState();
        report(Path, state);
        return state;
    }

    protected static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>The guild that the player is in, none also while the feature is closed.</summary>
    protected static ProtoData_Guild__myGuildInfo? MyGuild =>
        IsOpen(EnumSystemOpen.Guild) && UI_Guild.MyGuildInfo is { guildInfo.id: > 0 } guild ? guild : null;

    protected static bool IsOpen(EnumSystemOpen feature) => Singleton<SystemOpenManager>.Get().IsSystemOpen(feature);

    protected static void InstigateAll() => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();

    /// <summary>For a dot that goes out for good when its screen is first opened.</summary>
    private protected static void MarkOnce<T>(SeenMarks<T> seen) where T : TableDesc, new()
    {
        if (seen.All.Count > 0) return;
        seen.Add(1);
        InstigateAll();
    }
}
