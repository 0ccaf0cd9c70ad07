namespace Kazro.Client.Players;

/// <summary>The trade screen was never opened.</summary>
public sealed class HintObject__Trade : HintObjectLeaf
{
    static readonly SeenMarks<RD_Trade> _seen =
        new(nameof(RD_Trade.openTrade), row => row.openTrade, id => new RD_Trade { openTrade = id });

    /// <summary>The screen has been opened.</summary>
    public static void SetOpenShown() => MarkOnce(_seen);

    public override bool CheckState() => IsOpen(EnumSystemOpen.Trade) && _seen.All.Count == 0;
}
