using System.Numerics;
using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.Pages;

namespace Kazro.Game.Tests;

public sealed class PageTests : IDisposable
{
    const int Shion = 3, Gaku = 4, Kagero = 6, ThunderCore = 2111, CoreFood = 141;

    readonly LosingLink _web = new() { HeldRoute = "/user/mail/list" };
    readonly RealGame game;

    public PageTests() => game = new("veteran") { TimePasses = () => _web.Holds };

    public void Dispose()
    {
        game.Dispose();
        _web.Dispose();
    }

    /// <summary>The game has just asked for something by itself, and the answer is slow.</summary>
    void Late(Action press)
    {
        _web.Holds = true;
        Singleton<GameOnlineManager>.Get().Quietly(static () => Singleton<MailManager>.Get().Refresh(null));
        press();
        game.Seconds(3);
        press();
        _web.Holds = false;
        game.Settle();
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_double_press_pays_once(bool isLate)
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
            if (isLate)
            {
                Late(press);
                return;
            }
            press();
            press();
            game.Until(() => !WaitNetShowMgr.IsWaiting);
            press();
            game.Settle();
        }
    }

    [Fact]
    public void The_strip_of_buddies_keeps_beside_the_sort_button_when_the_window_changes()
    {
        game.OpenSheet(game.Hero.ID);
        float room = Room();
        foreach (int width in (ReadOnlySpan<int>)[2600, 1920])
        {
            game.Platform.Size = new Vector2(width, 1080);
            game.Settle();
            Assert.Equal(room, Room(), 4f);
        }

        float Room() => (float)(ScreenSearch.Find($"UIComponent_buddy_{game.Hero.ID - 1}")[0].X - ScreenSearch.Find("Sort")[0].X);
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
    public void What_one_press_chooses_beyond_the_cap_is_not_lost()
    {
        Buddy hero = game.Hero;
        game.OpenSheet(hero.ID);
        int missing = GLMisc.GetBuddyLevelExp(hero.ID, GLMisc.GetBuddyMaxLevel(hero, hero.Awaken)) - hero.Exp;
        int held = HeldExp().Sum();
        int largest = LargestPiece();
        game.Do("GoLevel", "OneKey");
        Assert.InRange(Page<UI_Character_attribute>().uiScript_choose.GetExpOfChoosedItem(), missing, missing + largest);
        game.Do("Materials/Confirm");
        Assert.InRange(held - HeldExp().Sum() - missing, 0, largest - 1);

        game.Do("Back", "GoEquip", "Attack/Core", "Wear", "Attack/Core", "Strengthen", "OneKey", "Materials/Confirm");
        if (game.IsOpen(Name_UI.UI_PopConfirm)) game.Do("Yes");
        ProtoData_Item core = game.Bag.GetItem(hero.EquipWear.CoreAttack)!;
        Assert.Equal(10, core.level);
        game.Do("Break");
        string promised = Page<UI_Character_equipCore_break>().uiScript_attribute.uiLabel_to!.Text;
        game.Do("Confirm", "Continue");
        Assert.Equal((20, promised), (core.level, Page<UI_Character_equipCore_upgrade>().uiScript_attribute.uiLabel_value.Text));

        IEnumerable<int> HeldExp() =>
            ExpItems().Select(static item => UIScript_equipChoose.GetItemExpProvide(item.itemId, item.itemNum));
        int LargestPiece() => ExpItems().Max(static item => UIScript_equipChoose.GetItemExpProvide(item.itemId, 1));
        List<ProtoData_Item> ExpItems() => game.Bag.GetItemOfType(EnumItemType.ExpItem);
    }

    [Fact]
    public void One_press_feeds_no_equipment_unasked()
    {
        StrengthenCore(cores: 3, food: 0);
        game.Do("OneKey", "Materials/Confirm", "No");
        Assert.Equal(3, Cores());
        game.Choose(FirstMaterial);  // now it is his own choice
        game.Do("Materials/Confirm");
        Assert.Equal(2, Cores());
        game.Do("OneKey", "Materials/Confirm", "Yes");
        Assert.Equal(1, Cores());

        int Cores() => game.Bag.GetItemOfType(EnumItemType.CoreAttack).Count;
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_the_yes_to_equipment_the_page_waits_only_where_it_asks_again(bool asksAgain)
    {
        StrengthenCore(cores: 3, food: 0);
        game.Do("OneKey");
        if (asksAgain) game.Bag.GetItem(game.Hero.EquipWear.CoreAttack)!.curexp = 100_000_000;  // the choice leads beyond
        game.Do("Materials/Confirm");
        game.Click("Yes");
        Assert.Equal((asksAgain, asksAgain), (game.IsOpen(Name_UI.UI_PopConfirm), Interface.IsDeaf));
    }

    [Fact]
    public void One_press_chooses_food_first_wherever_a_long_list_stands()
    {
        StrengthenCore(cores: 40, food: 3);
        UIScript_equipChoose choice = Page<UI_Character_equipCore_upgrade>().uiScript_choose;
        choice.uiCtrl_listItem.uiScrollView.MoveBy(new Vector2(0, 1200));
        game.Do("OneKey");
        Assert.Equal([CoreFood, ThunderCore, ThunderCore, ThunderCore],
            choice.GetNowChoose().Select(chosen => game.Bag.GetItem(chosen.x)!.cItemId));
    }

    /// <summary>Opens the page that feeds a core, with no other materials than these.</summary>
    void StrengthenCore(int cores, int food)
    {
        game.OnServer(call =>
        {
            call.Player.Part<Server.Inventory>().items.RemoveAll(item =>
                (EnumItemType)call.Tables.Get<GameData_Item>(item.cItemId).itemType
                    is EnumItemType.CoreAttack or EnumItemType.CoreLife or EnumItemType.CoreFood);
            Server.Items.Give(call, [new Server.Reward(ThunderCore, cores), new Server.Reward(CoreFood, food)]);
        });
        game.SignInAgain();
        game.OpenSheet(game.Hero.ID);
        game.Do("GoEquip", "QuickEquip", "Attack/Core", "Strengthen");
    }

    [Theory, InlineData(2, 3), InlineData(0, 1)]
    public void The_cells_of_one_stack_add_up(int overlap, int cells)
    {
        ProtoData_Item notes = game.Bag.GetItemOfType(EnumItemType.ExpItem)[0];
        game.OpenSheet(game.Hero.ID);
        int usual = notes.Csv!.overlap;
        notes.itemNum = 5;
        notes.Csv.overlap = overlap;
        try { game.Do("GoLevel"); }
        finally { notes.Csv.overlap = usual; }
        UIScript_equipChoose choice = Page<UI_Character_attribute>().uiScript_choose;
        int[] stack = [.. choice.Object.GetComponentsBelow<UIComponent_equipUpgrade>()
            .Where(cell => cell.Entry?.itemId == notes.itemId).Select(static cell => cell.Index)];
        foreach (int cell in stack) game.Choose(cell);
        Assert.Equal([(notes.itemId, cells)], choice.GetNowChoose().Select(static chosen => (chosen.x, chosen.y)));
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
    public void A_core_that_is_taken_off_leaves_the_picture_too()
    {
        game.OpenSheet(Kagero);
        game.Do("GoEquip", "Attack/Core", "Wear");
        SceneObject stage = Page<UI_Character_equipCoreAndGem>().uiScript_stage.uiScript_image.uiTrans_coreModelRoot.Object;
        Assert.Single(stage.GetComponentsBelow<CommonModel>());
        game.Do("Attack/Core", "TakeOff");
        Assert.Empty(stage.GetComponentsBelow<CommonModel>());
    }

    [Fact]
    public void A_batch_of_rerolls_ends_at_its_goal_and_the_offer_is_guarded()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoEquip", "QuickEquip", "Attack/Gems/Gem0", "Reroll");
        int stones = Stones;
        game.Do("Batch");
        Late(() => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)?.CB_OnButtonClick_yes());
        game.Seconds(10);
        Assert.True(game.Shows("Keep"));  // with no goal set, any offer meets it
        Assert.Equal(stones - RerollCost, Stones);

        game.Do("Back", "No");  // the offer isn't lost unasked
        Assert.True(game.IsOpen(Name_UI.UI_Character_equipGem_reroll));

        // One that waits for an attribute to come twice goes on until it is stopped, or until that comes.
        game.Do("Abandon", "Setting", "Choice1", "Goal1", "Choice1", "Save");
        int wanted = UI_Character_equipGem_setting.GetAttGoalType[0];
        Draw(line => line.attributeType != wanted);
        game.Do("Batch", "Yes");
        game.Until(() => Stones == stones - 4 * RerollCost);
        game.Do("Stop");
        stones = Stones;
        game.Seconds(10);
        Assert.Equal((stones, true), (Stones, game.Shows("Keep")));
        Draw(line => line.attributeType == wanted);
        game.Do("Abandon", "Batch", "Yes");
        game.Seconds(10);
        Assert.Equal((stones - RerollCost, true), (Stones, game.Shows("Keep")));

        game.SignInAgain();
        Assert.Equal(UI_Character_equipGem_setting.Any, UI_Character_equipGem_setting.GetAttGoalType[0]);

        void Draw(Func<GameData_EquipGem, bool> which) => game.Server.Run(world =>
        {
            foreach (GameData_EquipGem line in world.Tables.All<GameData_EquipGem>().Values) line.odds = which(line) ? 1 : 0;
        });
    }

    [Fact]
    public void Steady_clicks_reroll_a_gem_but_answer_nothing_unseen()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoEquip", "QuickEquip", "Attack/Gems/Gem0", "Reroll");
        ProtoData_Item gem = game.Bag.GetItem(game.Hero.EquipWear.GemTriangle[0])!;
        int[] lines = [.. gem.arrAttr];
        int stones = Stones;
        Vector2 place = game.MiddleOf(ScreenSearch.Find("Once")[0]);
        ClickOn(8, 0.2);
        Assert.Equal((stones - RerollCost, true), (Stones, game.Shows("Keep")));
        ClickOn(4, 1.5);
        Assert.Equal(stones - 2 * RerollCost, Stones);
        Assert.Equal(lines, gem.arrAttr);

        void ClickOn(int times, double rhythm)
        {
            for (int i = 0; i < times; i++)
            {
                game.Touch(place);
                game.Seconds(rhythm);
            }
        }
    }

    [Fact]
    public void A_shared_buddy_with_impossible_numbers_is_shown_as_far_as_the_tables_know_it()
    {
        UI_Character sheet = game.OpenSheet(game.Hero.ID);
        UIMgr.CmdUI<UICmd_UI_Character__showShare>.Send(-7, 1, 1, 1, 1, 1, 1, 1);
        UIMgr.CmdUI<UICmd_UI_Character__showShare>.Send(Shion, 58, 99, 1620, 14980, 987654, 0, 0);
        game.Settle();
        Assert.Equal((GLMisc.GetBuddyOfMine(Shion)!.BindChar!.Data!.name, true),
            (sheet.uiLabel_name.Text, sheet.uiArrObj_awaken[^1].Active));
    }

    [Fact]
    public void A_button_stands_in_battle_where_the_editor_put_it()
    {
        game.OpenSheet(game.Hero.ID);
        game.Do("GoSkill", "Keys");
        var editor = Page<UI_Character_skill_mapKey>();
        UIPos_DragListener key = editor.Object.GetComponentsBelow<UIPos_DragListener>()
            .Single(static key => key.controlType == ControlButton.A);
        key.Transform.LocalPosition = new Vector3(-200, 160, 0);
        key.OnItemClick();
        editor.OnModifySliderChange(0.7f);
        editor.CB_set();
        Vector2 put = PixelsOf(key.Transform);
        GLMisc.ClearCacheKeyMapData();  // saving has written it, without leaving

        game.Do("Back", "Back", "Back");
        game.Enter(FirstLevel);
        Transform holder = Objects.FindFirst<SkillCdControl>()!.uiArrScript_skillBtn[(int)ControlButton.A].Transform.Parent!;
        Assert.InRange(Vector2.Distance(put, PixelsOf(holder)), 0, 4);
        Assert.Equal(1.2f, holder.LocalScale.X, 0.001f);

        static Vector2 PixelsOf(Transform place) => Interface.PixelsOf(place, default).Center;
    }

    [Fact]
    public void The_strip_is_filtered_by_trait_and_class_but_never_to_nobody()
    {
        UI_Character sheet = game.OpenSheet(game.Hero.ID);
        game.Do("Sort", "Class3");
        Assert.Equal([2],
            sheet.uiCtrl_order.arrNode_entry
                .Where(static entry => entry is { Trait: not EnumTraitFilterType.None, uiCollider.IsOn: true })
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

    static int RerollCost => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMNUM);
    int Stones => game.Bag.GetItemNumber(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMID));
}
