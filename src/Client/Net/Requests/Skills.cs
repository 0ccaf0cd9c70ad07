namespace Kazro.Client.Net;

/// <summary>Raises a skill.</summary>
public sealed class Proto_Skill_levelUp : Proto_Base
{
    public ProtoData_Skill_levelUp? DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Skill_levelUp() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/updateSkill");

    void createForm(int in_buddyId, int in_skillId)
    {
        AddValue("buddyId", in_buddyId);
        AddValue("skillId", in_skillId);
    }
}

/// <summary>A skill's new level.</summary>
public sealed class ProtoData_Skill_levelUp
{
    public int level;
}

/// <summary>Unlocks a skill.</summary>
public sealed class Proto_Skill_unlock : Proto_Base
{
    public ProtoData_Skill_levelUp? DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Skill_unlock() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/unlockSkill");

    void createForm(int characterId, int in_skillId, int in_flag)
    {
        AddValue("characterId", characterId);
        AddValue("skillId", in_skillId);
        AddValue("flag", in_flag);
    }
}

/// <summary>Selects a character's skills.</summary>
public sealed class Proto_Skill_selectBuddySkill : Proto_Base
{
    public Proto_Skill_selectBuddySkill() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/selectSkill");

    void createForm(int characterId, IReadOnlyList<int> skills)
    {
        AddValue("characterId", characterId);
        AddValue("selectSkills", Parser.GetJsonStringOfCharacterSkill(characterId, skills));
    }
}

/// <summary>The active talents of all buddies.</summary>
public sealed class Proto_TalentGetList : Proto_Base
{
    public ProtoData_TalentGetList[]? DATA;

    public static string GetUrl() => BuildUrl("/user/talent/list");
}

/// <summary>A buddy's active talents.</summary>
public sealed class ProtoData_TalentGetList
{
    public int buddy_id;
    public int[]? talent_data;
}

/// <summary>Activates a talent.</summary>
public sealed class Proto_TalentUpdate : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_TalentUpdate() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/talent/updatelevel");

    void createForm(int in_buddyId, int in_talentId)
    {
        AddValue("buddyId", in_buddyId);
        AddValue("talentList", $"[{in_talentId}]");
    }
}
