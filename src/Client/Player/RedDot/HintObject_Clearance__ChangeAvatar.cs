namespace Kazro.Client.Players;

/// <summary>The appearance screen was never opened.</summary>
public sealed class HintObject_Clearance__ChangeAvatar : HintObjectLeaf
{
    static readonly SeenMarks<RD_ChangeAvatar> _seen =
        new(nameof(RD_ChangeAvatar.openShow), row => row.openShow, id => new RD_ChangeAvatar { openShow = id });

    /// <summary>The screen has been opened.</summary>
    public static void SetOpenShown() => MarkOnce(_seen);

    public override bool CheckState() => IsOpen(EnumSystemOpen.Clearance_changeAvatar) && _seen.All.Count == 0;
}
