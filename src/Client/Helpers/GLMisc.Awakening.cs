namespace Kazro.Client.Helpers;

// What each awakening stage of a buddy adds. The rows hold totals.
public static partial class GLMisc
{
    public static List<GameData_BuddyAwaken> GetBuddyAwakenDataList(int in_buddyId) => _dictBuddyAwaken.Of(in_buddyId) ?? [];

    /// <summary>The buddy's row of an awakening stage, from 1.</summary>
    public static GameData_BuddyAwaken? GetAwakenData(int in_buddyId, int in_awake) =>
        _dictBuddyAwaken.Of(in_buddyId)?.ElementAtOrDefault(in_awake - 1);
    public static GameData_BuddyAwaken? GetAwakenData(Buddy? buddy) =>
        buddy is null ? null : GetAwakenData(buddy.ID, buddy.Awaken);
    public static GameData_BuddyAwaken? GetLastAwakenData(int in_buddyId) => _dictBuddyAwaken.Of(in_buddyId)?.LastOrDefault();

    /// <summary>What a stage is called.</summary>
    public static string GetAwakenName(int in_awakenLv) =>
        in_awakenLv switch { 1 => "A", 2 => "S", 3 => "SR", 4 => "UR", _ => "ER" };

    /// <summary>How far a stage lets skills rise.</summary>
    public static int GetOpenSkillMaxLevel(int in_buddyId, int in_awake) =>
        GetAwakenData(in_buddyId, in_awake)?.skillOpenLevel ?? 0;

    /// <summary>What a stage adds to an attribute; health and attack are told by <see cref="GetBasisIncrement"/>.</summary>
    public static int GetAttriIncrement(CharacterAttribKey in_key, int in_buddyId, int in_awake) =>
        in_key is > CharacterAttribKey.Attack and < CharacterAttribKey.Max ? Increment(in_buddyId, in_awake).Get(in_key) : 0;

    /// <summary>The health and the attack that a stage adds.</summary>
    public static VecInt2 GetBasisIncrement(int in_buddyId, int in_awake)
    {
        CharacterAttribute adds = Increment(in_buddyId, in_awake);
        return new VecInt2(adds.Get(CharacterAttribKey.HP), adds.Get(CharacterAttribKey.Attack));
    }

    /// <summary>Levels of skills that a stage is the first to give, by skill.</summary>
    public static Dictionary<int, int> GetSkillIncrement(int in_buddyId, int in_awake)
    {
        var bonuses = new Dictionary<int, int>();
        if (GetAwakenData(in_buddyId, in_awake - 1) is not { } before || GetAwakenData(in_buddyId, in_awake) is not { } now)
            return bonuses;
        foreach (List<int> bonus in ParseMultiIntFromStr(now.skillBonus))
            if (bonus.Count >= 2) bonuses[bonus[0]] = bonus[1];
        foreach (List<int> bonus in ParseMultiIntFromStr(before.skillBonus))
            if (bonus.Count >= 2) bonuses.Remove(bonus[0]);
        return bonuses;
    }

    /// <summary>Shows on a character what its buddy's stage looks like.</summary>
    public static void RefreshModelEffectByAwaken(Character? buddyChar)
    {
        if (buddyChar != null) RefreshModelEffectByAwaken(buddyChar!.ActiveModel, GetAwakenData(buddyChar.OwnerBuddy));
    }

    /// <summary>
    /// Shows the effects of an awakening on a model: "place:effect;place:effect", a place without an effect is cleared.
    /// </summary>
    public static void RefreshModelEffectByAwaken(CommonModel? cm, GameData_BuddyAwaken? data)
    {
        if (cm == null || data is null) return;
        foreach (string entry in data.effectName.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = entry.Split(':');
            cm!.ClearEffectsOnBindPoint(parts[0]);
            if (parts.Length > 1 && parts[1].Length > 0 && cm[parts[0]] is { } place && place.Object.Name == parts[0])
                cm.PlayEffect(parts[1], place, false, -1);
        }
    }

    static CharacterAttribute Increment(int buddyId, int awake)
    {
        CharacterAttribute? now = SetOf(awake);
        return now is null || SetOf(awake - 1) is not { } before
            ? now ?? new CharacterAttribute()
            : CharacterAttribute.Minus(now, before);

        CharacterAttribute? SetOf(int stage)
        {
            if (GetAwakenData(buddyId, stage) is not { } row) return null;
            var set = new CharacterAttribute();
            set.Refresh(row);
            return set;
        }
    }
}
