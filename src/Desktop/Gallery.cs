/*
 * Sets up the client's interface and fills its screens with made-up data. Begin builds the scene,
 * registers this component as the game's main object, loads the interface root and the managers,
 * and listens for keys. Type gathers letters until they end in a name of the table, then resets
 * what is shown and runs that entry, which as a rule opens a window and sends it content by a
 * command. Update drives the timers and closes the top window on Escape.
 */
using Kazro.Client.App;
using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.Presentation;
using Kazro.Client.Ui;
using Kazro.Client.World;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.Desktop;

/// <summary>
/// Shows the game's screens with plausible content, without a server. Typing a name of the list shows that one; the back key
/// closes it.
/// </summary>
sealed class Gallery : GameMain
{
    /// <summary>
    /// Names may hold only the letters a to z in lower case, since Type gathers nothing else. None
    /// may be contained in another: "item" would fire at the fourth letter of "items" and clear
    /// what was typed, so "items" could not be reached.
    /// </summary>
    static readonly Dictionary<string, Action> Shown = new()
    {
        ["question"] = () => Ask("「暁の翼」を脱退しますか？^脱退後24時間は他のギルドに加入できません。", true),
        ["notice"] = () => Ask("サーバーはメンテナンス中です。", false),
        ["longtext"] = () => Ask(string.Concat(Enumerable.Repeat("装備を分解すると元には戻せません。強化に使った素材の一部が返却されます。", 6)), true),
        ["help"] = () =>
        {
            // The window is opened before its content is sent; the other entries keep this order
            // too.
            Open(Name_UI.UI_PopConfirm_helpText);
            UIMgr.CmdUI<UICmd_UI_PopConfirm_helpText__setContent>.Send("遊び方",
                string.Join("\n\n", Enumerable.Range(1, 12).Select(i => $"{i}．編成した三人で戦います。倒れた仲間は、次の階に進むと体力の三割で復帰します。")));
        },
        ["shortmessage"] = () => Say("設定を保存しました"),
        ["longmessage"] = () => Say("このアイテムは取引市場に出品中です。^出品を取り下げてからもう一度お試しください。"),
        ["items"] = ShowItems,
        ["received"] = () => Receive(5, 2, 21, 2113),
        ["treasure"] = () => Receive(1, 2, 22, 23, 110, 2111, 2212, 3003, 3103, 2301),
        ["detail"] = () =>
        {
            Open(Name_UI.UI_PopRewardDetail);
            UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(Localization.Get("UI_TaskDelegate__bonus"), "依頼を期限までに終えると受け取れます。", Items(2, 521, 23, 402),
                true, true, true, "受け取る", null);
        },
        ["newfriend"] = () =>
        {
            Open(Name_UI.UI_RewardShow);
            UIMgr.CmdUI<UICmd_UI_RewardShow__SetContent>.Send(Singleton<DataHub>.Get().GetData<GameData_Item>(3003)!);
        },
        ["oneserver"] = () => ChooseServer(1),
        ["stations"] = () => ChooseServer(15),
        ["transfer"] = () => Open(Name_UI.UI_Migrate),
        ["settings"] = () => Open(Name_UI.UI_Setting),
        ["battlebuttons"] = () => Open(Name_UI.UI_Character_skill_mapKey),
        ["firststeps"] = () => Open(Name_UI.UI_FirstStepIntro),
        ["loading"] = () =>
        {
            Open(Name_UI.UI_Loading);
            UIMgr.CmdUI<UICmd_UI_Loading__setContent>.Send("UI/texture/Loading/plaza");
        },
        ["download"] = () =>
        {
            Open(Name_UI.UI_Downloading);
            Signals.Find<Signal_AssetBundleDownload>()?.Invoke("main/prefab_ui@", 23_400_000, 64_000_000);
        },
        ["talk"] = () =>
        {
            Open(Name_UI.UI_Dialog);
            UIMgr.CmdUI<UICmd_UI_Dialog__ShowText>.Send("水面に、知らない影が映っていたの。[D0306A]逆さま[-]のまま、こっちに手を振って――消えた。", "シオン", true);
        },
        ["monologue"] = () =>
        {
            Open(Name_UI.UI_Dialog_left);
            UIMgr.CmdUI<UICmd_UI_Dialog__ShowText>.Send(string.Concat(Enumerable.Repeat("この街には、地図にない通りがある。行って、帰ってきた者は少ない。", 4)), "カゲロウ", true);
        },
        ["answers"] = () =>
        {
            Open(Name_UI.UI_Dialog_choose);
            UIMgr.CmdUI<UICmd_UI_Dialog_choose__ChooseBranch>.Send((List<string>)["UI_PopConfirm__yes", "UI_PopConfirm__no", "UI_Title_subtitle"]);
        },
        ["decision"] = () =>
        {
            Open(Name_UI.UI_Dialog_screenChoose);
            UIMgr.CmdUI<UICmd_UI_Dialog_screenChoose__ChooseBranch>.Send(
                (List<string>)["UI_PopConfirm__yes", "UI_PopConfirm__no", "UI_Title_subtitle", "UI_Land_v2_title"]);
        },
        ["narration"] = () =>
        {
            Open(Name_UI.UI_Dialog_fadeText);
            UIMgr.CmdUI<UICmd_UI_Dialog_fadeText__ShowText>.Send("UI_Debut_0_1", true);
        },
        ["guide"] = () =>
        {
            Open(Name_UI.UI_SkipPv);
            Open(Name_UI.UI_Tutorial);
            UIMgr.CmdUI<UICmd_UI_Tutorial__Init>.Send(Name_UI.UI_SkipPv, "Skip", true, "UI_Land_v2_natureHint", false, 2, true);
        },
        ["lesson"] = () =>
        {
            Open(Name_UI.UI_TutorialVideo);
            UIMgr.CmdUI<UICmd_UI_Telescreen__setContent>.Send("Video/city");
        },
        ["oneitem"] = () => Tell(22),
        ["onecore"] = () => Tell(2113, 18),
        ["onegem"] = () => Tell(2302, 6),
        ["oneskin"] = () => Tell(3202),
        ["oneoffer"] = () =>
        {
            Open(Name_UI.UI_Tooltip_item);
            // The discount text isn't worked out from the prices. 20 instead of 30 is a third
            // less, so "-33%" has to be kept in line by hand.
            UIMgr.CmdUI<UICmd_UI_Tooltip_item__setShopContent>.Send(Items(23)[0], "",
                new CSV_shop { pay_item_id = 2, pay_value = 30, sale_value = 20, discount_info = "-33%", terms_type = 1 });
        },
        ["onegood"] = () =>
        {
            Open(Name_UI.UI_Tooltip_item);
            UIMgr.CmdUI<UICmd_UI_Tooltip_item__setTradeContent>.Send(Items(132)[0], 1, 1200, 3);
        },
        ["figure"] = () =>
        {
            Open("Figure");
            Objects.FindFirst<SimpleModelCharacter>()?.SetCharacter(2, null, 0, 1, "");
        },
        ["effects"] = () =>
        {
            Open("Effects");
            SimpleModelImage? core = Objects.FindFirst<SimpleModelImage>();
            if (core == null) return;
            core!.SetCore(404);
            core.SetCoreEffect("eff_UI_nengliang");
        },
        ["waiting"] = () => Signals.Find<Signal_Net__HttpRequest>()?.Invoke("/wait"),
    };

    string _typed = "";

    /// <summary>
    /// Read while the component is constructed, so a main camera must exist before Begin adds the
    /// gallery.
    /// </summary>
    readonly Camera _camera = Camera.Main!;

    public override Camera? MainCamera => _camera;
    public override Camera? LastCamera => null;
    public override Camera[]? Cameras => null;

    /// <summary>Makes the interface root; without a name, screens are shown as they are typed.</summary>
    public static void Begin(string name)
    {
        Pedestal.BuildPlace();
        // The scene's camera leaves out the four layers of the interface and draws all others.
        Camera.Main!.LayerMask = ~Layers.Mask(UIMgr.NAME_UI_LAYER_BACK, UIMgr.NAME_UI_LAYER_MIDDLE, UIMgr.NAME_UI_LAYER_FRONT, UIMgr.NAME_UI_LAYER_FRONTMOST);
        Gallery gallery = new SceneObject("Gallery").AddComponent<Gallery>();
        // Registered by hand, and before the interface root is loaded, so that whoever asks for
        // the game's main object from here on gets the gallery.
        SceneSingleton<GameMain>.Set(gallery);
        Misc.LoadPrefab(Assets.Load<SceneObject>("Prefab/GUIRoot"), null);
        FillBag();
        ModelMgr models = new SceneObject("Models").AddComponent<ModelMgr>();
        (models.suffix, models.mountPointPrefix, models.charLayerMask) = (["", "_city", "_show"], "unboned", -1);
        EffectMgr effects = new SceneObject("Effects").AddComponent<EffectMgr>();
        effects.effectLayerMask = -1;
        GlobalConfig.Init();
        Singleton<GameSettingManager>.Get().Init();
        Input.KeyPressed += gallery.Type;
        // This is the name of a window, such as one of Name_UI, and not a key of Shown. Typing
        // works in either case, since the handler above is added regardless.
        if (name.Length > 0) Open(name);
    }

    static void FillBag()
    {
        GLMisc.Init();
        PackageSystem bag = Singleton<PlayerManager>.Get().Master.PackageSubSystem;
        bag.ProtoPhrase_itemList([.. Items(1, 2, 3, 5, 21, 22, 504, 521, 522)]);
    }

    void Type(Key key, bool repeats)
    {
        // Relies on A to Z being neighbours in the enum. Letters meant for a text field are left
        // alone, or writing there could switch the screen.
        if (key is < Key.A or > Key.Z || Interface.IsTyping) return;
        _typed += char.ToLowerInvariant(key.ToString()[0]);
        foreach ((string name, Action show) in Shown)
        {
            if (!_typed.EndsWith(name, StringComparison.Ordinal)) continue;
            _typed = "";
            // Ends the request that "waiting" leaves open; it is sent before whatever entry comes
            // next, whether or not one is pending. This and the switch come before show, so that
            // they don't touch what show opens.
            Signals.Find<Signal_Net__HttpResponse>()?.Invoke(true, "/wait");
            UIMgr.SwitchSceneUI(WorldType.None);
            show();
            return;
        }
    }

    protected override void Update()
    {
        // Timers only advance through this call, the one in ShowItems included. Unscaled time
        // keeps them going when the game's time is slowed or stopped.
        GameTimer.Update(Clock.UnscaledDelta);
        SmoothUpdator.Update();
        if (Input.WasPressed(Key.Escape)) UIMgr.CloseTopUI();
    }

    static void Open(string name) => UIMgr.CmdUI<UICmd_OpenUI>.Send(name);

    static void ChooseServer(int count)
    {
        Open(Name_UI.UI_ChooseServer);
        string[] names = ["暁", "白鷺", "風見", "星屑", "雲海", "翠嵐", "玻璃"];
        // Numbers start at 1, so the first server takes names[1] and names[0] first appears at 7.
        // The status runs through 0 to 3, and each fifth server has the customized one: with 15
        // servers these are 5, 10 and 15.
        UIMgr.CmdUI<UICmd_UI_ChooseServer__InitContent>.Send("", 3, Enumerable.Range(1, count)
            .Select(i => new ProtoData_ServerStatus { server_id = i, server_name = $"{names[i % names.Length]}{i}号線", status = i % 4,
            customize_status = i % 5 == 0 ? 1 : 0 }).ToArray());
    }

    static void Ask(string text, bool canRefuse)
    {
        Open(Name_UI.UI_PopConfirm);
        // An answer that does nothing. Without a second one, given as null, the question can't be
        // refused.
        UI_PopConfirm.Delegate_click answer = static _ => { };
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("", text, answer, 0, canRefuse ? answer : null, 0);
    }

    /// <summary>
    /// The amount follows from the place in the list: ids under 30 get 120 times it, others the
    /// place itself. Items(2, 521, 23, 402) gives 120, 2, 360 and 4.
    /// </summary>
    static List<ProtoData_Item> Items(params int[] ids) =>
        [.. ids.Select(static (id, i) => new ProtoData_Item(id, id < 30 ? 120 * (i + 1) : i + 1, 1, 1, 0, 0, 0, 0, 0))];

    static void Tell(int id, int level = 1)
    {
        Open(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(new ProtoData_Item(id, 1, 1, level, 0, 1, 2, 3, 0));
    }

    static void Receive(params int[] ids)
    {
        Open(Name_UI.UI_ItemReward);
        UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get("UI_ItemReward__title"), Items(ids).ToArray());
    }

    /// <summary>One of each picture, and the states of a cell.</summary>
    static void ShowItems()
    {
        Open("Items");
        // The list is filled a tenth of a second after the window is asked for, since the grid has
        // to be there to be found.
        GameTimer.Create(0.1f, null, static () =>
        {
            Transform list = Objects.FindAll<Grid>().Find(static grid => grid.Object.Name == "Items")!.Transform;
            Singleton<DataHub>.Get().GetDataList(out List<GameData_Item> rows);
            // Many items share a picture, so one row is kept for each pair of icon and rarity, the
            // rarest first.
            foreach (GameData_Item row in rows.DistinctBy(static row => (row.icon, row.rare)).OrderByDescending(static row => row.rare))
            {
                // Without a cell the whole callback ends, so the grid isn't arranged and the top
                // bar isn't set either.
                if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, list) is not { } cell) return;
                int count = list.Children.Count;
                // The count stands for the cell's place and spreads the states over the list. At
                // 17 the cell shows 289 pieces at level 40, the cap, and is both chosen (17 % 7 is
                // 3) and white in its lower text (17 % 5 is 2).
                cell.Init(new ProtoData_Item(row.ID, count * count, 1, Math.Min(count * 4, 40), 0, 0, 0, 0, 0));
                if (count % 7 == 3) cell.SetChoosed(true);
                if (count % 5 == 2) cell.BottomTextWhite();
                if (count == 4) cell.uiObj_equiped.Active = true;
                if (count == 6) GLMisc.SetSpriteEnable(cell.Object, false);
            }
            list.Object.GetComponent<Grid>()!.Arrange();
            UIMgr.GetUI<UIBase>("Items")?.CloseBar?.RefreshTopItemList(
                [GlobalConfig.ITEM_CSV_ID_GOLD, GlobalConfig.ITEM_CSV_ID_STAMINIA, GlobalConfig.ITEM_CSV_ID_GEM, GlobalConfig.ITEM_CSV_ID_FRIENDCOIN]);
        });
    }

    static void Say(string text)
    {
        Open(Name_UI.UI_FloatText);
        UIMgr.CmdUI<UICmd_UI_FloatText__SetContent>.Send(Name_FloatText.CommonUse, text);
    }
}
