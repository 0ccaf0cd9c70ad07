namespace Kazro.Client.Story;

// The interface around the story, tutorials, and the first draw.
public partial class DramaAgent
{
    internal const int UiEffectScale = 540;
    const string FirstDraw = "抽卡/0/10";

    public void UI_setShow(bool param0)
    {
        SetUiManualStatus(param0);
        _hidesScreens = !param0;
        if (param0)
        {
            UIMgr.RecoverNowShownUI();
            InterActiveObject.ShowNameAgain();
        }
        else
        {
            UIMgr.HideNowShownUI("");
            SceneSingleton<InterActiveObjectNameMgr>.Get()?.Clear();
        }
        // Other players: they don't belong into a story.
        const int Guests = 1 << Layers.CharacterSpecial;
        if (MainCamera is { } camera) camera.LayerMask = param0 ? camera.LayerMask | Guests : camera.LayerMask & ~Guests;
        if (SceneSingleton<UIPlayerNameMgr>.Get() is not { } names) return;
        if (param0) names.ShowName();
        else names.HideName();
    }

    public void UI_setShow_mask(string ui_name, bool in_show)
    {
        _hidesScreens = !in_show;
        if (in_show) UIMgr.RecoverNowShownUI();
        else UIMgr.HideNowShownUI(ui_name);
    }

    /// <summary>Switches all that can be touched on a screen.</summary>
    public void Switch_button_state(string button_name, bool button_state)
    {
        if (UIMgr.GetUI<UIBase>(button_name) is not { } screen) return;
        foreach (BoxCollider box in screen.Object.GetComponentsBelow<BoxCollider>()) box.IsOn = button_state;
    }

    /// <summary>One page of a tutorial.</summary>
    /// <param name="ui_name">The screen, or the object of the controls, in which to point at something.</param>
    /// <param name="ui_anchor">What to point at; empty for nothing.</param>
    /// <param name="is_cover">Darkens all else.</param>
    /// <param name="effect_type">0 a ring, 1 and 2 frames.</param>
    /// <param name="use_btn_click">A tap on it does what it always does.</param>
    public void Show_Newbie_Guide_Pre(string ui_name, string ui_anchor, bool is_cover,
        [Names("text")] string guide_txt, bool anykey_continue,
        int effect_type, bool use_btn_click)
    {
        UI_close(Name_UI.UI_ClearanceLevelUp);
        UI_open(Name_UI.UI_Tutorial);
        UIMgr.CmdUI<UICmd_UI_Tutorial__Init>.Send(ui_name, ui_anchor, is_cover, guide_txt, anykey_continue,
            effect_type, use_btn_click);
    }

    public TreeStatus Show_Newbie_Guide() => DoneIf(!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tutorial));

    public void Tutorial_UI_Highlight(string ui_name, string anchor_point) => UI_Tutorial.Highlight(ui_name, anchor_point);

    /// <param name="UI_position">1 for texts above the middle.</param>
    public void Tutorial_change_UI_position(int UI_position, string head_icon = "") => UI_Tutorial.SetTextPosition(UI_position);

    /// <param name="btn_list">"kind#skill" for each key: 1 to tap, 2 to hold.</param>
    /// <param name="btn_press_time">Milliseconds.</param>
    public TreeStatus Tutorial_battle_fake_button_pre(List<string> btn_list, int btn_current, int btn_press_time,
        string ui_name, string ui_anchor)
    {
        UI_open(Name_UI.UI_Tutorial);
        List<VecInt2> keys = [.. btn_list.Select(static entry => entry.Split('#')).Where(static parts => parts.Length == 2)
            .Select(static parts => new VecInt2(GLMisc.ToInt(parts[0]), GLMisc.ToInt(parts[1])))];
        UIMgr.CmdUI<UICmd_UI_Tutorial__KeyIndicat>.Send(keys, btn_current, btn_press_time, ui_name, ui_anchor);
        return TreeStatus.Success;
    }

    public TreeStatus Tutorial_battle_fake_button()
    {
        if (UIMgr.GetUI<UI_Tutorial>(Name_UI.UI_Tutorial)?.KeyIndicat.IsFinish != true) return TreeStatus.Running;
        UI_close(Name_UI.UI_Tutorial);
        return TreeStatus.Success;
    }

    /// <summary>Not in use any more, but trees still ask for them.</summary>
    public void Tutorial_change_skill(int skill_id_new, int skill_id_org) { }
    public void Tutorial_replace_skill(int new_skill, int current_skill) { }

    public void Newbie_Guide_Complete([Names("GameData_Tutorial")] int guide_id) =>
        Singleton<TutorialManager>.Get().Tutorial_end(guide_id);

    /// <summary>The next draw takes this pool; forgotten when the story ends.</summary>
    public void GachaPool_Choice(int gachapool_id) => _fixTutorialGachaPool = FixTutorialGachaPool = gachapool_id;

    /// <summary>Leads to ten draws from a pool, which may come after the story.</summary>
    public void First_Gacha_JP(int gachapool_id)
    {
        FixTutorialGachaPool = gachapool_id;
        HelperGotoUI.Go(FirstDraw, true);
    }

    public void Auto_Focus_ClearanceChallenge(int cl_level, int challenge_id) =>
        UIMgr.CmdUI<UICmd_UI_Clearance_challenge__focusOnChallenge>.Send(cl_level, challenge_id);

    public void Star_BT([Names("tree")] string bt_name) =>
        SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(bt_name, null);

    /// <summary>Deletes the account, if the player says so: trees come with downloads.</summary>
    public void Delete_role() =>
        UI_PopConfirm.Ask(Localization.Get("Story_deleteAccount"), static () => Main?.DeleteAccount(), prefersNo: true);
}
