/*
 * Answers who is in the battle, from two stores that have to agree: the pool, sorted by serial,
 * and one map for each camp. Lookups by serial, ID, alias or owner walk the pool; those by camp or
 * character go through the maps, with the camp read from the character's trait tags. The lists
 * passed in are never cleared, so a caller who reuses one must empty it first.
 */
namespace Kazro.Client.Combat;

// Who is there. Whatever takes a list appends to it.
public sealed partial class DCombatManager
{
    /// <summary>
    /// This is the live list, not a copy: adding to it or sorting it from outside would upset the
    /// serial order and leave the camp maps behind.
    /// </summary>
    public List<DCombater> GetCombaterPool() => _combaterPool;

    /// <summary>The neutral ones have both other camps against them.</summary>
    public void GetValidHostileCombaters(Character? character, bool withNeutral, List<DCombater> combaters)
    {
        // Red gets Blue, Blue gets Red, and Neutral gets Blue and then Red. withNeutral matters
        // only to the first two. A character without a camp tag gets nobody.
        Camp own = CampOf(character);
        if (own == Camp.Void) return;
        AddValid(own == Camp.Blue ? _campRed : _campBlue, character, combaters);
        if (own == Camp.Neutral) AddValid(_campRed, character, combaters);
        else if (withNeutral) AddValid(_campNeutral, character, combaters);
    }

    /// <summary>
    /// The character himself is left out, and one without a camp adds nobody.
    /// </summary>
    public void GetValidAlliedCombaters(Character? character, List<DCombater> combaters) =>
        AddValid(MapOf(CampOf(character)), character, combaters);

    public void GetValidCombatersByCamp(Camp camp, List<DCombater> combaters) => AddValid(MapOf(camp), null, combaters);

    public void GetValidCombatersByCharacterID(int charID, List<DCombater> combaters)
    {
        // An ID of 0 matches nobody, even fighters whose own ID is 0.
        foreach (DCombater combater in _combaterPool)
            if (charID != 0 && combater.Data.ID == charID && combater.Valid) combaters.Add(combater);
    }

    /// <summary>All for "*".</summary>
    public void GetValidCombatersByCharacterAlias(string alias, List<DCombater> combaters)
    {
        foreach (DCombater combater in _combaterPool)
            if ((alias == "*" || combater.Data.alias == alias) && combater.Valid) combaters.Add(combater);
    }

    /// <summary>
    /// A null owner finds the fighters that have none.
    /// </summary>
    public void GetValidCombatersByOwner(DCombater? owner, List<DCombater> combaters)
    {
        foreach (DCombater combater in _combaterPool)
            if (combater.Owner == owner && combater.Valid) combaters.Add(combater);
    }

    /// <summary>Valid or not.</summary>
    public void GetAllCombaters(List<DCombater> combaters)
    {
        foreach (Camp camp in (ReadOnlySpan<Camp>)[Camp.Red, Camp.Neutral, Camp.Blue])
            foreach (DCombater combater in MapOf(camp)!.Values) combaters.Add(combater);
    }

    public DCombater? GetCombater(uint rs)
    {
        foreach (DCombater combater in _combaterPool)
            if (combater.RemoteSerial == rs) return combater;
        return null;
    }

    /// <summary>
    /// A null character has camp Void and so no map, which ends the expression before character! is
    /// read. A character whose tag doesn't match the map he is in isn't found.
    /// </summary>
    public DCombater? GetCombater(Character? character) => MapOf(CampOf(character))?.GetValueOrDefault(character!.RemoteSerial);
    public DCombater? GetValidCombater(uint rs) => GetCombater(rs) is { Valid: true } combater ? combater : null;
    public DCombater? GetValidCombater(Character? character) =>
        GetCombater(character) is { Valid: true } combater ? combater : null;

    /// <summary>Valid or not.</summary>
    public int GetCharacterCountByID(int roleId)
    {
        int count = 0;
        foreach (DCombater combater in _combaterPool)
            if (combater.Data.ID == roleId) count++;
        return count;
    }

    static Camp CampOf(Character? character)
    {
        if (character == null) return Camp.Void;
        // The first tag found decides, in the order Red, Blue, Neutral.
        if (character!.Trait.Check(TagEnum.CampRed)) return Camp.Red;
        if (character.Trait.Check(TagEnum.CampBlue)) return Camp.Blue;
        if (character.Trait.Check(TagEnum.CampNeutral)) return Camp.Neutral;
        return Camp.Void;
    }

    static void AddValid(SlotMap<uint, DCombater>? camp, Character? except, List<DCombater> combaters)
    {
        if (camp is null) return;
        foreach (DCombater combater in camp.Values)
            if (combater.Valid && !ReferenceEquals(combater.BindChar, except)) combaters.Add(combater);
    }
}
