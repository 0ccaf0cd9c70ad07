/*
 * Keeps a player's buddies in a BuddyBook and answers the calls that develop them. A handler
 * usually looks the buddy up through Get, which refuses one that is not owned, checks the request
 * against the tables, pays through Items.Take and only then changes the book, so the order of
 * these steps matters. Add and Create make new buddies, also for the beginning of an account. The
 * awakening level ties the parts together: it caps the experience in AddExp and the skill levels
 * in Raise. Positions refer to buddies by id, with 0 for a free one.
 */
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>An owned buddy with its characters and what it wears.</summary>
public sealed class Buddy
{
    public List<BuddyCharacter> character_list = [];
    /// <summary>
    /// Awakening and level count from 1. The experience is the running total since the beginning,
    /// not the part earned within the present level, because AddExp compares it with the totals of
    /// the curve.
    /// </summary>
    public int awaken = 1, exp, lvl = 1, buddyid, base_characterid, sel_characterid, skin_id;
    public long core1, core2, force, gem1, gem2, gem3, gem5, gem6, gem7;
}

public sealed class BuddyCharacter
{
    public List<LearntSkill> skill = [];
    public int characterid, skin_id;
    /// <summary>
    /// Skill ids as chosen by the player, or as the character's table row lists them until then.
    /// SelectSkills accepts only 0 or ids that are in the learnt list above.
    /// </summary>
    public int[] sel_skill = [];
}

public sealed class LearntSkill
{
    /// <summary>
    /// The level starts at 1 and also serves Raise as the zero-based index of the next level's row,
    /// so another starting value would shift the prices.
    /// </summary>
    public int id, lvl = 1, s = 1;
}

/// <summary>
/// A place that makes a buddy count for the player's combat power: type 0 counts in full, 1 in part; bid 0 is free.
/// </summary>
public sealed class PowerPosition
{
    public int id, type, bid;
}

/// <summary>The buddies of a player and what is developed on them.</summary>
public sealed class BuddyBook : IRecord
{
    static string IRecord.Name => "BuddyBook";

    const int MainPositions = 3, SubPositions = 5;

    public List<Buddy> list = [];
    public int current;
    /// <summary>
    /// Skins gained beyond those with defaultModel 1, which SetSkin lets anybody wear without an
    /// entry here.
    /// </summary>
    public List<int> skins = [];
    /// <summary>
    /// Active talents by buddy id, in the order of activation. A buddy has no entry until
    /// ActivateTalent is first called for it.
    /// </summary>
    public Dictionary<int, List<int>> talents = [];
    /// <summary>
    /// Ids run from 1 to 8: 1 to 3 get type 0 and 4 to 8 get type 1. SetPositions relies on ids
    /// that start at 1 without gaps.
    /// </summary>
    public List<PowerPosition> positions = [.. Enumerable.Range(1, MainPositions + SubPositions)
        .Select(id => new PowerPosition { id = id, type = id > MainPositions ? 1 : 0 })];

    public Buddy? Find(int id) => list.Find(buddy => buddy.buddyid == id);

    /// <summary>
    /// Worked out from the id and the list, so it is kept out of the JSON. An id that matches no
    /// buddy falls back to the first one, and an empty list makes this throw.
    /// </summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public Buddy Current => Find(current) ?? list[0];

    public Buddy? Wearer(long itemId) => list.Find(buddy => Equipment.Worn(buddy).Contains(itemId));

    public void TakeOff(long itemId)
    {
        foreach (Buddy buddy in list) Equipment.TakeOff(buddy, itemId);
    }
}

/// <summary>Buddies and their growth: experience, awakening, skills, talents, skins, positions.</summary>
static class Buddies
{
    public static object List(Call call) => new
    {
        BUDDY_LIST = call.Player.Buddies.list,
        CUR_BUDDYID = call.Player.Buddies.current,
    };

    /// <summary>
    /// The check of ownership for ids that a client sends: unlike Find, it ends the call with a
    /// refusal instead of returning null.
    /// </summary>
    public static Buddy Get(Call call, int id) =>
        call.Player.Buddies.Find(id) ?? throw new Refusal(Code.BadRequest, $"buddy {id} is not owned");

    /// <summary>
    /// Adding a buddy that is already owned returns the existing one with its growth untouched,
    /// which keeps ids unique in the list. The player is passed in where the buddy is not meant for
    /// the caller's own lookup.
    /// </summary>
    public static Buddy Add(Call call, int id, Player? player = null)
    {
        GameData_Buddy row = call.Tables.Get<GameData_Buddy>(id);
        player ??= call.Player;
        Buddy? buddy = player.Buddies.Find(id);
        if (buddy != null) return buddy;
        buddy = Create(call.Tables, row);
        player.Buddies.list.Add(buddy);
        // The first free position in list order is taken, so those of type 0 fill up before those
        // of type 1. With none free the buddy is still owned, but holds no position.
        PowerPosition? free = player.Buddies.positions.Find(position => position.bid == 0);
        if (free != null) free.bid = id;
        return buddy;
    }

    /// <summary>
    /// The row needs at least one character entry, since the first becomes both base and selected.
    /// Only one character is unlocked: [11, 12] gives 11, and 12 has to come through
    /// UnlockCharacter.
    /// </summary>
    public static Buddy Create(GameTables tables, GameData_Buddy row) => new()
    {
        buddyid = row.ID,
        base_characterid = row.character[0],
        sel_characterid = row.character[0],
        character_list = [.. row.character.Where(id => id > 0).Take(1).Select(id => Character(tables, id))],
    };

    static BuddyCharacter Character(GameTables tables, int id)
    {
        // A character without a table row gets no skills. Zeros and repeats stay in the selection
        // but are not learnt: [5, 0, 5] is selected as it stands, while only one skill 5 is
        // learnt, at level 1.
        int[] skills = tables.Find<GameData_Character>(id)?.skills ?? [];
        return new BuddyCharacter
        {
            characterid = id,
            sel_skill = skills,
            skill = [.. skills.Where(skill => skill > 0).Distinct().Select(skill => new LearntSkill { id = skill })]
        };
    }

    /// <summary>Adds experience up to the highest level that the awakening allows.</summary>
    public static void AddExp(GameTables tables, Buddy buddy, long exp)
    {
        // The rows must come in rising order of level, because both the cap and the level are read
        // from their places in this list.
        List<GameData_BuddyExp> curve = [.. tables.All<GameData_BuddyExp>().Values.Where(row => row.buddyID == buddy.buddyid)];
        int most = curve.TakeWhile(row => row.awakenLevel <= buddy.awaken).LastOrDefault()?.exp ?? 0;
        if (curve.Count == 0) most = int.MaxValue;  // it can't be read now: what is earned meanwhile counts later
        // What goes over the cap is lost, yet experience already above it is never cut. With
        // totals 0, 100, 300 at awakenings 1, 1, 2, a buddy of awakening 1 with 40 that earns 90
        // stops at 100 and is level 2; at awakening 2 it would reach 130.
        buddy.exp = (int)Math.Max(buddy.exp, Math.Min(most, buddy.exp + exp));
        // The index of the last total reached, plus one, is the level. An empty curve gives 0
        // here, and the outer maximum then keeps the present level.
        buddy.lvl = Math.Max(buddy.lvl, curve.FindLastIndex(row => row.exp <= buddy.exp) + 1);
    }

    /// <summary>The rating that others see: the same that the player's own client works out.</summary>
    public static int Rating(Player player) => Ratings.Of(player);

    public static object Awaken(Call call)
    {
        Buddy buddy = Get(call, call.Number("buddyId"));
        GameData_BuddyAwaken next = call.Tables.All<GameData_BuddyAwaken>().Values.FirstOrDefault(row =>
            row.buddyID == buddy.buddyid && row.level == buddy.awaken + 1)
            ?? throw new Refusal(Code.NotAllowed, "the buddy is awakened to the full");
        // Paying comes before the increment, so an exception from Items.Take leaves the awakening
        // as it was.
        List<UsedItem> used = Items.Take(call, (next.item1, next.num1), (next.item2, next.num2), (next.item3, next.num3));
        buddy.awaken++;
        return new { USE_ITEMLIST = used, CUR_AWAKEN = buddy.awaken };
    }

    /// <summary>Stories hand over buddies this way; the shards of a buddy go another.</summary>
    public static object? Unlock(Call call)
    {
        int id = call.Number("buddyId");
        Tasks.RefuseEarlyGift(call, "buddy", id);
        Add(call, id);
        return null;
    }

    public static object UnlockCharacter(Call call)
    {
        Buddy buddy = Get(call, call.Number("buddyId"));
        GameData_Character row = call.Tables.Get<GameData_Character>(call.Number("characterId"));
        // The character must be listed in the buddy's own table row and not be unlocked yet; both
        // are settled before anything is paid.
        if (!call.Tables.Get<GameData_Buddy>(buddy.buddyid).character.Contains(row.ID)
            || buddy.character_list.Exists(character => character.characterid == row.ID))
        {
            throw new Refusal(Code.NotAllowed, $"character {row.ID} can't be unlocked");
        }
        List<UsedItem> used = Items.Take(call, (row.consumeItemId1, row.consumeItemNum1),
            (row.consumeItemId2, row.consumeItemNum2), (row.consumeItemId3, row.consumeItemNum3));
        buddy.character_list.Add(Character(call.Tables, row.ID));
        return new { USE_ITEMLIST = used };
    }

    public static object? SelectCharacter(Call call)
    {
        Buddy buddy = Get(call, call.Number("buddyId"));
        buddy.sel_characterid = Character(buddy, call.Number("characterId")).characterid;
        return null;
    }

    static BuddyCharacter Character(Buddy buddy, int id) =>
        buddy.character_list.Find(character => character.characterid == id)
        ?? throw new Refusal(Code.BadRequest, $"character {id} is not unlocked");

    public static object? SetMain(Call call)
    {
        call.Player.Buddies.current = Get(call, call.Number("buddyId")).buddyid;
        call.Push(gate => gate.LooksChanged(call.Player.Id));
        return null;
    }

    public static object RaiseSkill(Call call)
    {
        Buddy buddy = Get(call, call.Number("buddyId"));
        return Raise(call, buddy, buddy.character_list.SelectMany(character => character.skill), call.Number("skillId"));
    }

    /// <summary>
    /// Adds no skill: like RaiseSkill it lifts one already in the list by a level, but it finds the
    /// buddy through the character and searches that character's skills alone.
    /// </summary>
    public static object UnlockSkill(Call call)
    {
        int id = call.Number("characterId");
        Buddy buddy = call.Player.Buddies.list.Find(
            buddy => buddy.character_list.Exists(character => character.characterid == id))
            ?? throw new Refusal(Code.BadRequest, $"character {id} is not owned");
        return Raise(call, buddy, Character(buddy, id).skill, call.Number("skillId"));
    }

    static object Raise(Call call, Buddy buddy, IEnumerable<LearntSkill> skills, int id)
    {
        LearntSkill skill = skills.FirstOrDefault(skill => skill.id == id)
            ?? throw new Refusal(Code.BadRequest, $"skill {id} is not learnt");
        // Rows with awakenLevel 0 are left out, and the rest are sorted by level. Index skill.lvl
        // is then the next level: at level 1 it picks the second row, and with three rows a skill
        // of level 3 finds none and is refused.
        GameData_SkillLevel next =
            call.Tables.All<GameData_SkillLevel>().Values.Where(row => row.skillId == id && row.awakenLevel > 0)
                .OrderBy(row => row.skillLevel).ElementAtOrDefault(skill.lvl)
                ?? throw new Refusal(Code.NotAllowed, $"skill {id} has reached its highest level");
        if (next.awakenLevel > buddy.awaken) throw new Refusal(Code.NotAllowed, $"skill {id} needs awakening {next.awakenLevel}");
        List<UsedItem> used = Items.Take(call, (next.costItemId1, next.costItemNum1), (next.costItemId2, next.costItemNum2),
            (next.costItemId3, next.costItemNum3));
        skill.lvl++;
        Tasks.Count(call, TaskGoal.SkillRaised);
        return new { DATA = new { level = skill.lvl }, USE_ITEMLIST = used };
    }

    public static object? SelectSkills(Call call)
    {
        int id = call.Number("characterId");
        foreach (Buddy buddy in call.Player.Buddies.list)
        {
            BuddyCharacter? character = buddy.character_list.Find(character => character.characterid == id);
            if (character == null) continue;
            int[] skills = [.. call.Json<List<SelectedSkill>>("selectSkills").Select(selected => selected.skillid)];
            // A 0 passes as no skill. The check covers the whole selection before it replaces the
            // old one.
            if (skills.Any(skill => skill != 0 && !character.skill.Exists(learnt => learnt.id == skill)))
                throw new Refusal(Code.BadRequest, "a skill of another character");
            character.sel_skill = skills;
            return null;
        }
        throw new Refusal(Code.BadRequest, $"character {id} is not owned");
    }

    public static object Talents(Call call) =>
        new { DATA = call.Player.Buddies.talents.Select(talents => new { buddy_id = talents.Key, talent_data = talents.Value }) };

    public static object ActivateTalent(Call call)
    {
        Buddy buddy = Get(call, call.Number("buddyId"));
        if (!call.Player.Buddies.talents.TryGetValue(buddy.buddyid, out List<int>? active))
            call.Player.Buddies.talents[buddy.buddyid] = active = [];
        List<UsedItem> used = [];
        foreach (int id in call.Numbers("talentList"))
        {
            GameData_Talent talent = call.Tables.Get<GameData_Talent>(id);
            // Talents count as active as soon as the loop has passed them, so order matters: if 32
            // requires 31, the list [31, 32] works and [32, 31] is refused. A talentCond of 0
            // requires nothing.
            if (talent.buddyId != buddy.buddyid || active.Contains(id)
                || talent.talentCond > 0 && !active.Contains(talent.talentCond))
            {
                throw new Refusal(Code.NotAllowed, $"talent {id} can't be activated");
            }
            used.AddRange(Items.Take(call, (talent.costTalentItem, talent.costItemNum)));
            active.Add(id);
            Tasks.Count(call, TaskGoal.Talent);
        }
        return new { USE_ITEMLIST = used };
    }

    /// <summary>What a buddy comes in is everybody's.</summary>
    public static object Skins(Call call) =>
        new
        {
            DATA = call.Tables.All<GameData_ModelAvatar>().Values.Where(row => row.defaultModel == 1).Select(row => row.ID)
            .Union(call.Player.Buddies.skins)
        };

    /// <summary>Arguments: 0 for a buddy's skin or 1 for its character's, the buddy or character, the skin.</summary>
    public static object? SetSkin(Call call)
    {
        int type = call.Number(0), id = call.Number(1), skin = call.Number(2);
        GameData_ModelAvatar row = call.Tables.Get<GameData_ModelAvatar>(skin);
        if (row.defaultModel != 1 && !call.Player.Buddies.skins.Contains(skin))
            throw new Refusal(Code.NotAllowed, $"skin {skin} is not owned");
        // The table joins ids with "|", and whole entries are compared: "12|15" fits 12 but not 1.
        if (row.type != type || !(type == 0 ? row.buddyId : row.charId).Split('|').Contains($"{id}"))
            throw new Refusal(Code.BadRequest, $"skin {skin} is not made for {id}");
        if (type == 0) Get(call, id).skin_id = skin;
        else
        {
            (call.Player.Buddies.list.SelectMany(buddy => buddy.character_list)
                .FirstOrDefault(character => character.characterid == id)
                ?? throw new Refusal(Code.BadRequest, $"character {id} is not owned")).skin_id = skin;
        }
        call.Push(gate => gate.LooksChanged(call.Player.Id));
        return null;
    }

    public static object Positions(Call call) => new { LIST = call.Player.Buddies.positions };

    /// <summary>Moves a buddy from one position to another; position 0 is "none".</summary>
    public static object? ExchangePosition(Call call)
    {
        List<PowerPosition> positions = call.Player.Buddies.positions;
        // Position 0 matches no entry and stays null, so the buddy meant for it ends up without a
        // place.
        PowerPosition? from = positions.Find(position => position.id == call.Number("srcPositionId")),
            to = positions.Find(position => position.id == call.Number("desPositionId"));
        int buddy = call.Number("srcBuddyId"), other = call.Number("desBuddyId");
        if (buddy > 0) Get(call, buddy);
        if (other > 0) Get(call, other);
        // Both buddies leave their old places before the new ones are written; otherwise one could
        // remain where it stood as well. With 7 in position 1 and 9 in position 4, exchanging them
        // clears both, then writes 9 into 1 and 7 into 4.
        foreach (PowerPosition position in positions) if (position.bid == buddy || position.bid == other) position.bid = 0;
        if (from != null) from.bid = other;
        if (to != null) to.bid = buddy;
        return null;
    }

    public static object? SetPositions(Call call)
    {
        List<int> buddies = call.Numbers("desPositions");
        // Zeros may repeat, other ids may not: [7, 0, 0, 9] passes and [7, 7] is refused, before
        // any position changes.
        if (buddies.Any(id => id != 0 && call.Player.Buddies.Find(id) == null)
            || buddies.Where(id => id != 0).Distinct().Count() != buddies.Count(id => id != 0))
        {
            throw new Refusal(Code.BadRequest, "a buddy that is not owned, or one twice");
        }
        foreach (PowerPosition position in call.Player.Buddies.positions)
            position.bid = buddies.ElementAtOrDefault(position.id - 1);
        return null;
    }

    /// <summary>
    /// Shape of one entry in the selectSkills JSON. Only skillid is used; the character comes from
    /// the call's own characterId.
    /// </summary>
    sealed record SelectedSkill(int characterid, int skillid);
}
