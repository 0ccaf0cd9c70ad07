using Kazro.Tables;

namespace Kazro.Server;

// The buddies and the player's rank.
static partial class Seasoning
{
    /// <summary>Aoi in another of her natures.</summary>
    const int SecondLook = 3202;
    /// <summary>Who stands behind is only lent.</summary>
    const int LastPlayable = 100;

    static void MeetEverybody(Call call)
    {
        foreach (int id in call.Tables.All<GameData_Buddy>().Keys.Where(id => id is > Aoi and <= LastPlayable))
            Buddies.Add(call, id);
    }

    static void GetSecondLook(Call call) => Items.Give(call, [new Reward(SecondLook, 1)], atOnce: true);

    static void Grow(Call call, int level, int awakening, int rank)
    {
        foreach (Buddy buddy in call.Player.Buddies.list)
        {
            buddy.awaken = awakening;
            int exp = call.Tables.All<GameData_BuddyExp>().Values.Where(row => row.buddyID == buddy.buddyid)
                .ElementAt(level - 1).exp;
            Buddies.AddExp(call.Tables, buddy, exp - buddy.exp);
        }
        call.Player.Part<Clearance.Rank>().level = rank;
        Teams.Begin(call.Player);
    }
}
