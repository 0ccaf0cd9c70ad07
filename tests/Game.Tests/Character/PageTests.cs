using static Kazro.Game.Tests.Pages;

namespace Kazro.Game.Tests;

public sealed class PageTests : IDisposable
{
    const int Shion = 3, Gaku = 4, Kagero = 6;

    readonly RealGame game = new("veteran");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_double_press_pays_once()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoAwake");
        Twice(Page<UI_Character_awake>().CB_upAwaken);
        Assert.Equal(4, game.Hero.Awaken);

        game.Do("Back", "GoLevel");
        game.Choose(FirstMaterial);
        var level = Page<UI_Character_attribute>();
        int exp = game.Hero.Exp + level.uiScript_choose.GetExpOfChoosedItem();
        Twice(level.CB_comfirm);
        Assert.Equal(exp, game.Hero.Exp);

        game.Do("Back", "GoEquip", "QuickEquip", "Attack/Gems/Gem0", "Reroll");
        int stones = Stones;
        Twice(Page<UI_Character_equipGem_reroll>().CB_RerollOnce);
        Assert.Equal(stones - RerollCost, Stones);

        // Once while the answer is owed, and once just after it.
        void Twice(Action press)
        {
            press();
            press();
            game.Until(() => !WaitNetShowMgr.IsWaiting);
            press();
            game.Settle();
        }
    }

    [Fact]
    public void An_answer_reaches_the_data_when_its_page_is_gone()
    {
        Buddy hero = game.Hero;
        game.OpenSheet(hero.ID);
        game.Do("GoAwake");
        Leave<UI_Character_awake>(static page => page.CB_upAwaken());
        Assert.Equal(4, hero.Awaken);

        int exp = hero.Exp;
        game.Do("GoLevel");
        game.Choose(FirstMaterial);
        Leave<UI_Character_attribute>(static page => page.CB_comfirm());
        Assert.True(hero.Exp > exp);

        game.Do("GoTalent");
        int talent = Page<UI_Character_talent>().uiArrScript_talent[0].Data!.ID;
        Leave<UI_Character_talent>(page => page.CallBack_talentTooltipTryActive(talent));
        Assert.True(hero.Talent.IsTalentActived(talent));

        game.Do("GoEquip", "Attack/Core");
        Leave<UI_Character_equipCore_choose>(static page => page.CB_wear());
        game.Do("Attack/Core", "Strengthen");
        game.Choose(FirstMaterial);
        Leave<UI_Character_equipCore_upgrade>(static page => page.CB_confirm());
        Assert.True(game.Bag.GetItem(hero.EquipWear.CoreAttack) is { level: > 1 } or { curexp: > 0 });

        void Leave<T>(Action<T> press) where T : UIBase
        {
            press(Page<T>());
            Page<T>().CloseBar!.CB_back();
            game.Settle();
            game.Seconds(1);
            Assert.False(game.IsOpen(typeof(T).Name));
        }
    }

    [Fact]
    public void The_choice_with_one_press_reaches_the_cap_and_wastes_less_than_a_piece()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoLevel", "OneKey");
        int cap = GLMisc.GetBuddyLevelExp(game.Hero.ID, GLMisc.GetBuddyMaxLevel(game.Hero, game.Hero.Awaken));
        Reaches(Page<UI_Character_attribute>().uiScript_choose, cap - game.Hero.Exp);

        game.Do("Back", "GoEquip", "Attack/Core", "Wear", "Attack/Core", "Strengthen", "OneKey");
        int core = game.Bag.GetItem(game.Hero.EquipWear.CoreAttack)!.cItemId;
        Reaches(Page<UI_Character_equipCore_upgrade>().uiScript_choose,
            GLMisc.GetLevelDataOfEquipCore(core).Take(GLMisc.GetEquipCoreLevelBreakLimit(core, 1) - 1).Sum(static row => row.exp));

        static void Reaches(UIScript_equipChoose choice, int missing) => Assert.InRange(
            choice.GetExpOfChoosedItem() - missing, 0, choice.GetNowChoose().Max(static chosen => UIScript_equipChoose.GetItemExpProvide(chosen.x, 1)) - 1);
    }

    [Fact]
    public void A_core_is_taken_from_its_wearer_after_a_question()
    {
        game.OpenSheet(Kagero);
        game.Do("GoEquip", "Attack/Core", "Wear", "Back");
        EquipWear former = GLMisc.GetBuddyOfMine(Kagero)!.EquipWear;
        long core = former.CoreAttack;
        game.Do($"UIComponent_buddy_{game.Hero.ID - 1}", "GoEquip", "Attack/Core");
        Page<UI_Character_equipCore_choose>().RefreshItemInList(game.Bag.GetItem(core)!);
        game.Do("Wear", "No");
        Assert.Equal((core, 0), (former.CoreAttack, game.Hero.EquipWear.CoreAttack));
        game.Do("Wear", "Yes");
        Assert.Equal((0, core), (former.CoreAttack, game.Hero.EquipWear.CoreAttack));
        game.SignInAgain();
        Assert.Equal((0, core), (GLMisc.GetBuddyOfMine(Kagero)!.EquipWear.CoreAttack, game.Hero.EquipWear.CoreAttack));
    }

    [Fact]
    public void A_batch_of_rerolls_ends_at_its_goal_and_the_offer_is_guarded()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoEquip", "QuickEquip", "Attack/Gems/Gem0", "Reroll");
        int stones = Stones;
        game.Do("Batch", "Yes");
        game.Seconds(10);
        Assert.True(game.Shows("Keep"));  // with no goal set, any offer meets it
        Assert.Equal(stones - RerollCost, Stones);

        game.Do("Back", "No");  // the offer isn't lost unasked
        Assert.True(game.IsOpen(Name_UI.UI_Character_equipGem_reroll));
    }

    [Fact]
    public void The_strip_is_filtered_by_trait_and_class_but_never_to_nobody()
    {
        UI_Character sheet = game.OpenSheet(game.Hero.ID);
        game.Do("Sort", "Class3");
        Assert.Equal([2], sheet.uiCtrl_order.arrNode_entry.Where(static entry => entry is { Trait: not EnumTraitFilterType.None, uiCollider.IsOn: true })
            .Select(static entry => (int)entry.Trait));
        game.Do("Sorted");
        Assert.Equal(Gaku, sheet.NowBuddy!.ID);
        Assert.False(game.Shows($"UIComponent_buddy_{Shion - 1}"));
    }

    [Fact]
    public void Every_attack_of_every_buddy_lands_on_the_stage()
    {
        List<string> missed = [];
        foreach (Buddy buddy in game.Master.BuddySubSystem.Collection!)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character_skill_video);
            SkillStage stage = game.UntilScreen<UI_Character_skill_video>(Name_UI.UI_Character_skill_video).uiScript_stage;
            foreach (Skill skill in buddy.BindChar!.SkillSystem.Selected.OfType<Skill>().Where(static skill => !skill.IsRefSkill))
            {
                stage.Play(buddy, skill);
                game.Seconds(3);
                if (stage.Hits == 0 && skill.Data!.descEffect.Contains("ダメージを与える")) missed.Add(skill.Data.name);
            }
            game.Do("Back");
        }
        Assert.Empty(missed);
        Assert.False(Singleton<DCombatManager>.Valid());
    }

    [Fact]
    public void Every_material_is_found_where_its_tooltip_leads()
    {
        DataHub tables = Singleton<DataHub>.Get();
        IEnumerable<int> asked = Rows<GameData_BuddyAwaken>().SelectMany(static row => new[] { row.item1, row.item2, row.item3 })
            .Concat(Rows<GameData_SkillLevel>().SelectMany(static row => new[] { row.costItemId1, row.costItemId2 }))
            .Concat(Rows<GameData_EquipCoreLevel>().SelectMany(static row => new[] { row.breakItemId1, row.breakItemId2 }))
            .Concat(Rows<GameData_Talent>().Select(static row => row.costTalentItem))
            .Concat(Rows<GameData_Item>().Where(static row => (EnumItemType)row.itemType is EnumItemType.GemTriangle or EnumItemType.GemSquare)
            .Select(static row => row.ID));
        Assert.All(asked.Distinct().Where(static id => id > Gold), id =>
        {
            string[] link = tables.GetData<GameData_Item>(id)!.gotoUI.Split('/');
            Assert.NotEmpty(link[0]);
            if (link is not ["挑战", string difficulty, string levelId]) return;
            GameData_Level level = tables.GetData<GameData_Level>(int.Parse(levelId))!;
            Assert.Equal(difficulty, $"{level.difficulty}");
            Assert.Contains($"|{id} ", "|" + level.rewardType);
        });

        List<T> Rows<T>() where T : class, DataBase, new()
        {
            tables.GetDataList(out List<T> rows);
            return rows;
        }
    }

    static int RerollCost => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMNUM);
    int Stones => game.Bag.GetItemNumber(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMID));
}
