namespace Kazro.Server;

/// <summary>
/// Accounts that have played already, so that tests and roads reach any state in seconds. Each feature has a file here.
/// </summary>
static partial class Seasoning
{
    const int Aoi = 2, SecondChapter = 2;

    /// <summary>Makes a new account into the one of that name.</summary>
    public static void Apply(Call call, string name)
    {
        Arrive(call);
        switch (name)
        {
            case "newcomer":
                OpenAll(call);
                break;
            case "chapter1":
                PlayUntil(call, SecondChapter);
                Grow(call, level: 12, awakening: 1, rank: 3);
                break;
            case "veteran" or "master":
                PlayUntil(call, chapter: int.MaxValue);
                if (name == "master") WinTheHardLevels(call);
                MeetEverybody(call);
                Grow(call, level: 35, awakening: 3, rank: 10);
                FillBag(call);
                MakeFriends(call);
                FoundGuild(call);
                JoinProgrammes(call);
                break;
            case "collector":
                PlayUntil(call, SecondChapter);
                FillBag(call);
                Hoard(call);
                GetSecondLook(call);
                break;
            default:
                throw new ArgumentException(
                    $"there is no seasoned account {name}: newcomer, chapter1, veteran, master, collector");
        }
        MeetChallenges(call);
        Stamina.Fill(call, call.Player);
    }

    /// <summary>Whoever skips the lessons has all features from the start.</summary>
    static void OpenAll(Call call) => call.Player.Part<Tasks.Journal>().parameters["SKIP_SIMPLE_TUTORIAL"] = 1;

    /// <summary>The character is made, and no lesson is to come.</summary>
    static void Arrive(Call call)
    {
        const int Completed = 2;
        Profile profile = call.Player.Profile;
        profile.name = call.Database.FindPlayers("アオイ", 1).Count == 0 ? "アオイ" : $"アオイ{call.Player.Id % 1000}";
        profile.sex = 1;
        profile.prologuePlayed = true;
        Beginning.Equip(call, Aoi);
        foreach (int id in call.Tables.All<Tables.GameData_Tutorial>().Keys)
            call.Player.Part<Tasks.Journal>().tutorials[id] = Completed;
    }
}
