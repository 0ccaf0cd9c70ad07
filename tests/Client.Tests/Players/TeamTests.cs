/*
 * Checks how teams are seated, which character is on stage, and how levels, exams and other
 * players bring teams of their own. The constructor gives the player buddies 1 to 4 and a saved
 * team of the first three; buddy 2001 has rows but isn't owned, so he can appear only when lent.
 * Ids and Members turn seats into text, with 0 for an empty seat. Comparing a Character with null
 * also tells whether it was destroyed, which takes effect when a frame has run.
 */
namespace Kazro.Client.Tests.Players;

public sealed class TeamTests : IDisposable
{
    const int LentLevel = 30, OwnLevel = 31;

    readonly PlayerGame _game = new PlayerGame()
        .Author([.. new[] { 1, 2, 3, 4, 2001 }.Select(id => new GameData_Buddy { ID = id, character = [id, .. new int[9]] })])
        .Author([.. new[] { 1, 2, 3, 4, 2001 }.Select(id => new GameData_Character { ID = id })])
        .Author(
            new GameData_Level { ID = LentLevel, lockNumber = 1, lockVirtualBuddyId = "2001|404" },
            new GameData_Level { ID = OwnLevel, lockNumber = 2, lockUserBuddyId = "4", forbidBuddyId = "|1|" })
        .Begin();

    TeamSystem Teams => _game.Master.TeamSubSystem;
    LevelDataManager Level => Singleton<LevelDataManager>.Get();

    public TeamTests()
    {
        _game.Master.BuddySubSystem.Refresh([.. new[] { 1, 2, 3, 4 }.Select(Info)], 1);
        // Covers odd entries as well: a team without members, a null, and id 9, which is not kept.
        Teams.Init([Entry(1, 1, 2, 3), Entry(2), null!, Entry(9, 1)], 0, null, null);
    }

    public void Dispose() => _game.Dispose();

    static ProtoData_buddyInfo Info(int id) =>
        new() { buddyid = id, sel_characterid = id, character_list = [new ProtoData_buddyInfoCharData { characterid = id }] };
    static ProtoData_TeamBuddy Entry(int id, params int[] buddies) =>
        new() { id = id, name = "team" + id, arr = buddies.Length == 0 ? null : buddies };
    static string Ids(params IEnumerable<Buddy?> buddies) => string.Join(' ', buddies.Select(buddy => buddy?.ID ?? 0));
    static string Members(Team team) => Ids(Enumerable.Range(0, team.Count).Select(i => team[i]));

    [Fact]
    public void The_leader_comes_first_and_seats_close_up()
    {
        Team team = Teams.Current!;
        // The team saved without members gets buddy 1, so that it has a leader.
        Assert.Equal(("1 2 3", "1", 1), (Members(team), Members(Teams.GetTeam(2)!), Teams.GetCurrent()));
        Assert.Null(Teams.GetTeam(9));
        // The leader trades places with whoever was first: 1 2 3 becomes 3 2 1. Reading by index
        // shows the leader first, while Standings keeps the seats as they were.
        team.SetCaptain(3);
        Assert.Equal("3 2 1", Members(team));
        team.Init(1, 2, "", team.Standings, [_game.Master.BuddySubSystem.GetBuddy(4)!]);
        Assert.Equal("2 1 3 4", Members(team));
        // The first argument is a seat counted from 0 in Standings, the second a buddy's id. Seat
        // 1 holds buddy 2, who goes to the substitutes as 4 comes in.
        team.SubstituteBuddy(1, 4);
        Assert.Equal(("1 4 3", "2"), (Ids(team.Standings), Ids(team.Substitutes)));
        // There is no buddy 77, so seat 2 is left empty and buddy 3 joins the substitutes.
        // Removing buddy 1 then moves 4 up to the first seat.
        team.SubstituteBuddy(2, 77);
        team.RemoveBuddy(1);
        Assert.Equal(("4 0 0", "2 3"), (Ids(team.Standings), Ids(team.Substitutes)));
        Assert.Null(team[9]);
    }

    [Fact]
    public void A_character_takes_the_place_of_the_one_before()
    {
        List<string> heard = PlayerGame.Hear<Signal_Player__TeamActivate>();
        Team team = Teams.Current!;
        // There is no sixth member, so nothing happens and no signal is raised.
        team.Activate(5, false, ModelType.Default);
        Assert.Empty(heard);
        team.Activate(0, false, ModelType.Default);
        Character first = team.Active!.BindChar!;
        first.SetLocation(new(3, 0, 0), System.Numerics.Quaternion.Identity);
        team.Activate(1, true, ModelType.Default);
        // The newcomer appears where the one before him stood, and the latter is hidden.
        Assert.Equal((false, true, 3), (first.Active, team.Active!.BindChar!.Active, team.Active.BindChar.Position.X));
        team.Deactivate(false);
        Assert.Null(team.Active);
        // Two successful activations were heard; Deactivate adds none.
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_level_can_demand_a_team_and_lend_buddies_for_it()
    {
        Level.Callback_updateLevelLimit(LentLevel);
        Team lent = Teams.Current!;
        Buddy buddy = lent.Captain!;
        Character character = buddy.BindChar!;
        Assert.Equal(("2001", true, 0), (Members(lent), buddy.IsVirtual, Teams.GetCurrent()));
        // Reading Current again must not build the lent team anew.
        Assert.Same(lent, Teams.Current);

        Level.Callback_updateLevelLimit(OwnLevel);
        // The demanded buddy 4 leads. The second place is filled from the player's own team, where
        // 1 is forbidden and 2 is next.
        Assert.Equal("4 2", Members(Teams.Current!));
        Level.Clear();
        Assert.Equal("1 2 3", Members(Teams.Current!));
        _game.Game.Frames();
        Assert.True(character != null);  // a screen may still show it

        // Lending again builds a new team, and this is what releases the characters of the
        // previous one. The player's own four keep theirs.
        Level.Callback_updateLevelLimit(LentLevel);
        Assert.NotSame(lent, Teams.Current);
        _game.Game.Frames();
        Assert.True(character == null);
        Assert.Equal(4, _game.Master.BuddySubSystem.Collection!.Count(own => own.BindChar != null));
    }

    [Fact]
    public void Another_players_team_is_made_of_his_own_buddies()
    {
        var other = new Player { UserID = 8 };
        // The other player's data lists buddy 3 and not 4. His buddy 3 is a separate object from
        // the local player's buddy with the same id.
        other.TeamSubSystem.Init([Entry(1, 3, 4)], 1, other, [Info(3)]);
        Buddy buddy = other.TeamSubSystem.GetTeam(1)!.Captain!;
        Character character = buddy.BindChar!;
        Assert.Equal((3, other), (buddy.ID, buddy.OwnerPlayer));
        Assert.NotSame(buddy, _game.Master.BuddySubSystem.GetBuddy(3));
        other.Dispose();
        _game.Game.Frames();
        Assert.True(character == null);
    }

    [Fact]
    public void An_exam_prescribes_its_team_and_takes_it_back()
    {
        ClearanceSystem rank = _game.Master.ClearanceSubSystem;
        // The pair offers a choice by Sex, and 1 takes the second entry, 2001. Neither the unknown
        // 404 nor the empty text takes a seat.
        rank.NowLevelCCData = new GameData_ClearanceChallenge { buddyId = ["1|2001", "404", ""] };
        _game.Master.Sex = 1;
        rank.GoChallengeLevel(0);
        Character character = rank.NowChallengeTeam!.Captain!.BindChar!;
        // While the exam runs, its team is found under id 0; leaving removes it and destroys its
        // character.
        Assert.Equal(("2001", rank.NowChallengeTeam), (Members(rank.NowChallengeTeam), Teams.GetTeam(0)));
        rank.OutChallengeLevel();
        _game.Game.Frames();
        Assert.Null(Teams.GetTeam(0));
        Assert.True(character == null);
    }
}
