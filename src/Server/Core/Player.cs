namespace Kazro.Server;

/// <summary>An account and all that it owns.</summary>
public sealed class Player(Database database, int id) : Owner(database, id)
{
    public Profile Profile => Part<Profile>();
    public Inventory Inventory => Part<Inventory>();
    public BuddyBook Buddies => Part<BuddyBook>();
}

/// <summary>Who a player is to himself and to others.</summary>
public sealed class Profile : IRecord
{
    static string IRecord.Name => "Profile";

    public string name = "";
    public int sex, disposition, likeNum, titleId, portrait, box;
    public List<int> portraits = [];
    public bool blockStranger, prologuePlayed, simulated;
    public long createTime, loginTime, offTime;
}
