namespace Kazro.Client.Battle;

/// <summary>Who was chosen for the two sides of the offline arena, red and blue, and the teams made of them.</summary>
public sealed class StandalonePKManager : IDisposable
{
    public const int Sides = 2;

    sealed class TeamParam
    {
        /// <summary>0 for an empty seat; the first leads.</summary>
        public readonly int[] chosenBuddies = new int[Team.Seats];
        /// <summary>By character id.</summary>
        public readonly Dictionary<int, int[]> skillsDict = [];
    }

    readonly TeamParam[] _params = [new(), new()];

    /// <summary>Forgets all choices.</summary>
    public void Init()
    {
        for (int side = 0; side < Sides; side++) _params[side] = new TeamParam();
    }

    public void SetBuddyPos(int in_teamIndex, int in_teamPos, int buddyID) =>
        _params[in_teamIndex].chosenBuddies[in_teamPos] = buddyID;

    /// <param name="buddyID">That of the buddy's first character.</param>
    public void SetSelectSkills(int in_teamIndex, int buddyID, int[] sels) => _params[in_teamIndex].skillsDict[buddyID] = sels;
    public int[]? GetSelectSkills(int in_teamIndex, int buddyID) => _params[in_teamIndex].skillsDict.GetValueOrDefault(buddyID);

    /// <summary>Seats a buddy with all skills of its first character.</summary>
    public void Seat(int side, int seat, int buddyID)
    {
        SetBuddyPos(side, seat, buddyID);
        DataHub tables = Singleton<DataHub>.Get();
        if (tables.GetData<GameData_Buddy>(buddyID) is { character: [int first, ..] }
            && tables.GetData<GameData_Character>(first) is { } row)
        {
            SetSelectSkills(side, first, row.skills);
        }
    }

    /// <summary>The side's team, with new buddies each time.</summary>
    public Team GetTeam(int in_teamIndex)
    {
        TeamSystem pool = Singleton<TeamSystem>.Get();
        Team team = pool.GetTeam(in_teamIndex) ?? new Team();
        team.Dispose();  // the buddies of the last fight
        int[] chosen = _params[in_teamIndex].chosenBuddies;
        team.Init(in_teamIndex, chosen[0], team.GetTeamName(), [.. chosen.Select(id => MakeBuddy(in_teamIndex, id))], null);
        pool.SetTeamPool(team);
        Singleton<PlayerManager>.Get().Master.TeamSubSystem.SetTeamPool(team);
        return team;
    }

    public void Dispose() { }

    Buddy? MakeBuddy(int side, int id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Buddy>(id) is not { character: [int first, ..] } row) return null;
        int[] skills = GetSelectSkills(side, first) ?? [];
        ProtoData_buddyInfoCharSkillData[] known =
            [.. skills.Select(static skill => new ProtoData_buddyInfoCharSkillData { id = skill, s = 1 })];
        var buddy = new Buddy(row, null);
        buddy.Refresh(new()
        {
            buddyid = row.ID,
            sel_characterid = first,
            character_list = [new() { characterid = first, sel_skill = skills, skill = known }],
        });
        return buddy;
    }
}
