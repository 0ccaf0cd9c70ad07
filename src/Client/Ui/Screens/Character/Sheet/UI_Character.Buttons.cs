namespace Kazro.Client.Ui;

// The ways from the sheet to its pages.
public sealed partial class UI_Character
{
    public void CB_upgrade()
    {
        if (GoTo(Name_UI.UI_Character_attribute, IsNormalState(), hidesModel: false))
            UIMgr.CmdUI<UICmd_UI_Character_attribute__setContent>.Send(_nowBuddy);
    }

    public void CB_awake()
    {
        if (GoTo(Name_UI.UI_Character_awake, IsNormalState())) UIMgr.CmdUI<UICmd_UI_Character_awake__setContent>.Send(_nowBuddy);
    }

    public void CB_core()
    {
        if (GoTo(Name_UI.UI_Character_equipCoreAndGem, IsNormalState()))
            UIMgr.CmdUI<UICmd_UI_Character_equipCoreAndGem__setContent>.Send(_nowBuddy);
    }

    public void CB_talent()
    {
        bool shares = uiScript_state.currentStateName == _STATE_SHARE_TALENT;
        if (!GoTo(Name_UI.UI_Character_talent, IsNormalState() || shares)) return;
        UIMgr.CmdUI<UICmd_UI_Character_talent__setContent>.Send(_nowBuddy);
        if (shares) UIMgr.CmdUI<UICmd_UI_Character_talent__shareTalent>.Send();
    }

    public void CB_skill()
    {
        if (GoTo(Name_UI.UI_Character_skill, IsNormalState())) UIMgr.CmdUI<UICmd_UI_Character_skill__setContent>.Send(_nowBuddy);
    }

    public void CB_previewSkill()
    {
        if (GoTo(Name_UI.UI_Character_skill_video, true))
            UIMgr.CmdUI<UICmd_UI_Character_skill_video_setContent>.Send(_nowBuddy, 1);
    }

    public void CB_skin()
    {
        if (GoTo(Name_UI.UI_ChangeAvatar, IsNormalState())) UIMgr.CmdUI<UICmd_UI_ChangeAvatar__centerOnBuddy>.Send(_nowBuddy!.ID);
    }

    public void CB_detail()
    {
        if (GoTo(Name_UI.UI_Character_compositeValue, IsNormalState()))
            UIMgr.CmdUI<UICmd_UI_Character_compositeValue__setContent>.Send(_nowBuddy);
    }

    public void CB_resonance() => GoTo(Name_UI.UI_Character_compositeValuePosition, IsNormalState());

    public void CB_resonanceIntro()
    {
        if (IsNormalState()) Open(Name_UI.UI_Character_compositeValuePopInfo);
    }

    public void CB_TraitRelationship()
    {
        if (IsNormalState()) Open(Name_UI.UI_Character_traitRelationship);
    }

    public void CB_ClassIntro()
    {
        if (!IsNormalState() || _nowBuddy is null) return;
        Open(Name_UI.UI_Character_classIntro);
        UIMgr.GetUI<UI_Character_classIntro>(Name_UI.UI_Character_classIntro)
            ?.Select(GLMisc.GetBuddyClassID(_nowBuddy.ID), false);
    }

    public void CB_orderFilter() => uiCtrl_order.Object.Active = true;

    public void CB_Join()
    {
        if (!IsNormalState() || _nowBuddy is not { ID: var id }) return;
        uiScript_figure.ShowModel(false);
        uiObj_bottomBar.Active = false;
        FinalPress.Mark();  // a second one would take him out again, or set out
        closeMe();
        Formation?.CallBack_JoininTeam(id);
        Room?.Callback_setTeam(id);
    }

    public void CB_share()
    {
        if (uiScript_state.currentStateName != _STATE_SHARE_BUDDY) return;
        if (_nowBuddy is { } buddy)
        {
            UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat)
                ?.CallBack_insertShareBuddy(buddy, buddy.Level, buddy.Awaken, ValueOf(buddy, CharacterAttribKey.Attack),
                    ValueOf(buddy, CharacterAttribKey.HP), GetNowModelId(buddy),
                    Master.CompositeValueSubSystem.GetCompositeValue(0, 0), CompositeValueCalculator.GetCompositeValue(buddy, 0));
        }
        closeMe();
    }

    public void CB_unlock()
    {
        if (_nowBuddy is null || GLMisc.GetItemEffectDataCanComposeBuddy(_nowBuddy.ID) is not { } shards) return;
        if (Bag.GetItemOfCsvId(shards.ID) is not { } held) return;
        Open(Name_UI.UI_Tooltip_use);
        UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send(held);
        UIMgr.CmdUI<UICmd_UI_Tooltip_use__setFixNumber>.Send(shards.value);
    }

    /// <summary>Tells where the shards that are missing come from.</summary>
    public void CB_where() => uiScript_unlockTip.ShowTip();

    /// <summary>Opens a page about the chosen buddy; false without one, or when the sheet is open for something else.</summary>
    bool GoTo(string page, bool isAllowed, bool hidesModel = true)
    {
        if (!isAllowed || _nowBuddy is null) return false;
        if (hidesModel) uiScript_figure.ShowModel(false);
        uiObj_bottomBar.Active = false;
        Open(page);
        return true;
    }
}
