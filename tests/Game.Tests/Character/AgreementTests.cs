using static Kazro.Game.Tests.Pages;

namespace Kazro.Game.Tests;

/// <summary>
/// What a page promises is what the server answers, what the next sign-in shows, what others see and what fights.
/// </summary>
public sealed class AgreementTests
{
    const int Attributes = 7, Summary = 1;

    static readonly Dictionary<string, Action<RealGame>> Steps = new()
    {
        ["level"] = Level,
        ["awakening"] = Awakening,
        ["skill"] = Skill,
        ["talent"] = Talent,
        ["core"] = Core,
        ["gem"] = Gem,
    };

    public static TheoryData<string> Names => [.. Steps.Keys];

    [Theory, MemberData(nameof(Names))]
    public void A_step_up_is_the_same_everywhere(string step)
    {
        using RealGame game = new("veteran");
        string before = Strength(game.Hero);
        game.OpenSheet(game.Hero.ID);
        Steps[step](game);
        string strength = Strength(game.Hero);
        string bag = Bag(game);
        int rating = Rating(game);
        Assert.NotEqual(before, strength);

        int? seenByOthers = null;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl(),
            (body, _) => seenByOthers = body.USER_DATA!.SUMMARY_DATA!.comval, game.Master.UserID, Summary);
        game.Until(() => seenByOthers is not null);
        Assert.Equal(rating, seenByOthers);

        game.SignInAgain();
        Assert.Equal((strength, bag, rating), (Strength(game.Hero), Bag(game), Rating(game)));

        int heroId = game.Hero.ID;
        game.Enter(FirstLevel);
        DCombater fighter = Levels.Team.GetStagedCombater()!;
        CombatContext fights = fighter.SnapshotCombatContext();
        Assert.Equal(heroId, fighter.BindChar!.OwnerBuddy!.ID);
        long[] values = [fighter.MaxHp, Fought(1) + fights.bonusAttack, .. Enumerable.Range(2, Attributes - 2).Select(Fought)];
        Assert.Equal(strength, Describe(fights.level, values, fighter.BindChar));

        long Fought(int key) => GLMisc.GetValue(fights.attributes, (CharacterAttribKey)key);
    }

    static void Level(RealGame game)
    {
        game.Do("GoLevel");
        for (int material = 0; material < 3; material++) game.Choose(material);
        var page = Page<UI_Character_attribute>();
        string[] promised = [.. page.uiArrLabel_after.Select(static label => label.Text)];
        string level = page.uiLabel_level.Text;
        int gold = game.Bag.GetItemNumber(Gold) - game.Number("Price");
        game.Do("Materials/Confirm");
        Assert.Equal(promised, Values(game.Hero).Select(static value => $"{value}"));
        Assert.Equal((level, gold), ($"{game.Hero.Level}", game.Bag.GetItemNumber(Gold)));
    }

    static void Awakening(RealGame game)
    {
        game.Do("GoAwake");
        var page = Page<UI_Character_awake>();
        int awaken = game.Hero.Awaken;
        Pays(game, page.uiArrScript_material, page.uiArrLabel_cost, "Awaken");
        Assert.Equal(awaken + 1, game.Hero.Awaken);
    }

    static void Skill(RealGame game)
    {
        game.Do("GoSkill", "Skill3", "ShowNext");
        var page = Page<UI_Character_skill>();
        (string, string, string) promised = Told();
        Pays(game, page.uiArrScript_cost, page.uiArrLabel_cost, "Raise", "Yes");
        Assert.Equal(promised, Told());

        (string, string, string) Told() => (page.uiLabel_level.Text, page.uiLabel_cd.Text, page.uiLabel_desc.Text);
    }

    static void Talent(RealGame game)
    {
        game.Do("GoTalent");
        GameData_Talent talent = Page<UI_Character_talent>().uiArrScript_talent[0].Data!;
        int held = game.Bag.GetItemNumber(talent.costTalentItem);
        int hp = game.Hero.Attributes.Get(CharacterAttribKey.HP);
        game.Do("Talent0", "Activate");
        Assert.Equal((held - talent.costItemNum, hp + talent.hp),
            (game.Bag.GetItemNumber(talent.costTalentItem), game.Hero.Attributes.Get(CharacterAttribKey.HP)));
    }

    static void Core(RealGame game)
    {
        game.Do("GoEquip", "Attack/Core", "Wear", "Attack/Core", "Strengthen");
        var page = Page<UI_Character_equipCore_upgrade>();
        Feed(game, page, page.uiScript_attribute, game.Hero.EquipWear.CoreAttack);
    }

    static void Gem(RealGame game)
    {
        game.Do("GoEquip", "QuickEquip", "Attack/Gems/Gem0", "Reroll", "Once");
        var reroll = Page<UI_Character_equipGem_reroll>();
        string[] offered = Lines(reroll.uiArrScript_result);
        game.Do("Keep");
        Assert.Equal(offered, Lines(reroll.uiArrScript_now));
        game.Do("Back", "Strengthen");
        var page = Page<UI_Character_equipGem_upgrade>();
        Feed(game, page, page.uiArrScript_line[0], game.Hero.EquipWear.GetGemWear((int)EnumGemType.Triangle, 1));

        static string[] Lines(AttributeLine[] lines) =>
            [.. lines.Where(static line => line.Object.Active)
                .Select(static line => line.uiLabel_title.Text + line.uiLabel_value.Text)];
    }

    static void Feed(RealGame game, EquipUpgradePage page, AttributeLine line, long worn)
    {
        for (int i = 0; i < 9 && page.uiLabel_nowLv.Text == "1"; i++) game.Choose(FirstMaterial);
        string level = page.uiLabel_nowLv.Text;
        string exp = page.uiLabel_exp.Text;
        string value = line.uiLabel_to!.Text;
        int gold = game.Bag.GetItemNumber(Gold) - game.Number("Price");
        game.Do("Materials/Confirm");
        Assert.Equal((level, exp, value, gold),
            ($"{game.Bag.GetItem(worn)!.level}", page.uiLabel_exp.Text, line.uiLabel_value.Text, game.Bag.GetItemNumber(Gold)));
    }

    /// <summary>The labels say "held/needed".</summary>
    static void Pays(RealGame game, UIComponent_item[] cells, Label[] labels, params string[] presses)
    {
        (int Item, int Left)[] promised = [.. cells.Zip(labels).Where(static cost => cost.First.Object.Active)
            .Select(static cost => (cost.First.Item!.cItemId,
            cost.Second.Text.Split('/').Select(int.Parse).Aggregate(static (held, needed) => held - needed)))];
        Assert.NotEmpty(promised);
        game.Do(presses);
        Assert.Equal(promised, promised.Select(cost => (cost.Item, game.Bag.GetItemNumber(cost.Item))));
    }

    static IEnumerable<long> Values(Buddy buddy) =>
        Enumerable.Range(0, Attributes)
            .Select(key => (long)GLMisc.GetAttributeValueWithCompositeValue(buddy, (CharacterAttribKey)key, 0, 0));

    static string Strength(Buddy buddy) => Describe(buddy.Level, Values(buddy), buddy.BindChar!);

    static string Describe(int level, IEnumerable<long> values, Character character) =>
        $"level {level}, values {string.Join(' ', values)}, skills "
        + string.Join(' ',
            character.SkillSystem.Selected.OfType<Skill>().Where(static skill => !skill.IsRefSkill)
                .Select(skill => skill.GetLevel(character.OwnerBuddy)));

    static int Rating(RealGame game) => game.Master.CompositeValueSubSystem.GetCompositeValue(0, 0);

    static string Bag(RealGame game) => $"gold {game.Bag.GetItemNumber(Gold)} " + string.Join(' ', game.Bag.ListPlayerItem
        .Where(static item => item.cItemId > GlobalConfig.MAX_ITEM_CSV_ID_VALUE).OrderBy(static item => item.itemId)
        .Select(static item => $"{item.cItemId}*{item.itemNum}:{item.level}+{item.curexp}({string.Join(',', item.arrAttr)})"));
}
