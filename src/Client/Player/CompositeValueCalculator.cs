namespace Kazro.Client.Players;

/// <summary>The rating of one buddy and its parts: level, cores, gems and awakening, for health and attack.</summary>
public static class CompositeValueCalculator
{
    /// <summary>Sums are made here, one at a time.</summary>
    static readonly CharacterAttribute _ca = new();

    public static int GetCompositeValue(Buddy? in_buddy, int in_levelBonus) =>
        GetCompositeValue_hp(in_buddy, in_levelBonus) + GetCompositeValue_attack(in_buddy, in_levelBonus);

    public static int GetCompositeValue_hp(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.HP).Sum;
    public static int GetCompositeValue_hp__level(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.HP).Level;
    public static int GetCompositeValue_hp__awaken(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.HP).Awaken;
    public static int GetCompositeValue_hp__core(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.HP).Core;
    public static int GetCompositeValue_hp__gem(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.HP).Gem;

    public static int GetCompositeValue_attack(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.Attack).Sum;
    public static int GetCompositeValue_attack__level(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.Attack).Level;
    public static int GetCompositeValue_attack__awaken(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.Attack).Awaken;
    public static int GetCompositeValue_attack__core(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.Attack).Core;
    public static int GetCompositeValue_attack__gem(Buddy? in_buddy, int in_levelBonus) =>
        Parts.Of(in_buddy, in_levelBonus, CharacterAttribKey.Attack).Gem;

    readonly record struct Parts(int Level, int Core, int Gem, int Awaken)
    {
        public int Sum => Level + Awaken + Core + Gem;

        public static Parts Of(Buddy? buddy, int levelBonus, CharacterAttribKey key)
        {
            if (buddy is null) return default;
            CharacterAttribKey factor = key == CharacterAttribKey.HP
                ? CharacterAttribKey.HPFactor
                : CharacterAttribKey.AttackFactor;
            int level = LevelOf(buddy, levelBonus, key);
            if (buddy.OwnerPlayer is not { } owner) return new Parts(level, 0, 0, 0);

            EquipWear wear = buddy.EquipWear;
            _ca.Reset();
            GLMisc.AddEquipAttributes(_ca, owner, wear.CoreAttack, wear.CoreLife, []);
            int core = _ca.Get(key);
            _ca.Reset();
            GLMisc.AddEquipAttributes(_ca, owner, 0, 0, wear.Gems);
            int gem = _ca.Get(key), gemFactor = _ca.Get(factor);
            int awakenFactor = Singleton<CharacterManager>.Get().GetBuddyAwakenAttributes(buddy.ID, buddy.Awaken).Get(factor);
            int flat = level + core + gem;
            return new Parts(level, core, gem + Share(gemFactor, flat), Share(awakenFactor, flat));
        }

        static int LevelOf(Buddy buddy, int bonus, CharacterAttribKey key)
        {
            if (buddy.BindChar == null || buddy.BindChar.Data is not { } row) return 0;
            _ca.Refresh(row);
            return _ca.Sum(Singleton<CharacterManager>.Get().GetCharLevelAttributes(row.ID, buddy.Level + bonus)).Get(key);
        }

        static int Share(int factor, int value) => (int)(factor / 10_000f * value);
    }
}
