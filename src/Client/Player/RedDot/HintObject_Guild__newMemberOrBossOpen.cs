namespace Kazro.Client.Players;

/// <summary>The guild has a new member, or its boss is open.</summary>
public sealed class HintObject_Guild__newMemberOrBossOpen : HintObjectLeaf
{
    static bool _newMember, _bossOpen;

    public static void NewMember()
    {
        _newMember = true;
        InstigateAll();
    }

    public static void NewBossOpen()
    {
        _bossOpen = true;
        InstigateAll();
    }

    /// <summary>The player reads the guild's chat.</summary>
    public static void RemoveRedDot()
    {
        _newMember = _bossOpen = false;
        InstigateAll();
    }

    public override bool CheckState() => MyGuild is not null && (_newMember || _bossOpen);
}
