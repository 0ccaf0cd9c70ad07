namespace Kazro.Client.Players;

/// <summary>The rating of one buddy and its parts.</summary>
public static class CompositeValueCalculator
{
    public static int GetCompositeValue(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_hp(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_attack(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_hp__level(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_hp__awaken(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_hp__core(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_hp__gem(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_attack__level(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_attack__awaken(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_attack__core(Buddy? in_buddy, int in_levelBonus) => 0;
    public static int GetCompositeValue_attack__gem(Buddy? in_buddy, int in_levelBonus) => 0;
}
