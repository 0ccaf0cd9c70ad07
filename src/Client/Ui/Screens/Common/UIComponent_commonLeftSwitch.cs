namespace Kazro.Client.Ui;

/// <summary>A tab at the left of the screens that page by such tabs.</summary>
public sealed class UIComponent_commonLeftSwitch : UIComponentBase, ITapHandler, IDragHandler
{
    public enum CommonButtonUIType { SkillVideo, StageDetail, GVEInvite }

    public SceneObject uiObj_btnSelect, uiObj_btnUnselect;
    public Label uiLabel_btnSelect, uiLabel_btnUnselect;

    int _index;
    CommonButtonUIType _type;
    double _pressTime;

    public int Index => _index;

    public void Init(int in_idx, string in_name, CommonButtonUIType e_type)
    {
        _index = in_idx;
        _type = e_type;
        uiLabel_btnSelect.Text = uiLabel_btnUnselect.Text = in_name;
    }

    public override void Reset()
    {
        _pressTime = 0;
        Select(false);
        uiLabel_btnSelect.Text = uiLabel_btnUnselect.Text = "";
    }

    /// <summary>Another tab may have been chosen.</summary>
    public void Callback_refresh(int in_idx) => Select(in_idx == _index);

    void Select(bool selected)
    {
        uiObj_btnSelect.Active = selected;
        uiObj_btnUnselect.Active = !selected;
    }

    // A drag that scrolls the tabs chooses none.
    public void OnDrag(Vector2 delta) => _pressTime = 0;

    public void OnPress(bool pressed)
    {
        if (pressed) { _pressTime = Clock.RealTime; return; }
        if (_pressTime == 0) return;
        _pressTime = 0;
        if (_type == CommonButtonUIType.SkillVideo)
            UIMgr.GetUI<UI_Character_skill_video>(Name_UI.UI_Character_skill_video)?.Callback_clickSkillButton(_index);
        else if (_type == CommonButtonUIType.StageDetail)
            UIMgr.GetUI<UI_Gacha_stage_detail>(Name_UI.UI_Gacha_stage_detail)?.Callback_switch(_index);
        else UIMgr.GetUI<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom)?.uiCtrl_pageInivite.Callback_switch(_index);
    }
}
