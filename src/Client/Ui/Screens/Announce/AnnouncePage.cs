namespace Kazro.Client.Ui;

/// <summary>Base of the six kinds of page on which an event or announcement stands. Each has some of these parts.</summary>
public abstract class AnnouncePage : Component
{
    public Label uiLabel_title;
    [Optional] public TextureWidget? uiTexture_icon;
    [Optional] public Label? uiLabel_desc, uiLabel_date;
    [Optional] public SceneObject? uiObj_btnGoto;

    string _strGoto = "", _picture = "";

    public virtual void Refresh(CSV_business row, ProtoData_business__list_userInfo progress, bool resetListPosition)
    {
        uiLabel_title.Text = row.desc;
        _strGoto = row.gotoUI;
        if (uiLabel_desc is not null) uiLabel_desc.Text = BodyOf(row);
        if (uiLabel_date is not null) uiLabel_date.Text = row.showDate;
        if (uiObj_btnGoto is not null) uiObj_btnGoto.Active = _strGoto.Length > 0;
        if (uiTexture_icon is null) return;
        if (_picture != row.icon_name) uiTexture_icon.Texture = null;  // not the last event's picture, until this one's comes
        UIMgr.LoadUITexture(Name_UI.UI_Announce, _picture = row.icon_name, uiTexture_icon, true);
    }

    public virtual void CB_goto() => HelperGotoUI.Go(_strGoto, true);

    protected static string BodyOf(CSV_business row) => $"[000000]{row.desc1.Replace('^', '\n')}[-]";
}

/// <summary>A picture with a text.</summary>
public sealed class UI_Announce__mode1 : AnnouncePage;

/// <summary>A picture with a text, and goals.</summary>
public sealed class UI_Announce__mode2 : AnnouncePage
{
    public UICtrl_announce_mode2 uiCtrl_list;

    public override void Refresh(CSV_business row, ProtoData_business__list_userInfo progress, bool resetListPosition)
    {
        base.Refresh(row, progress, resetListPosition);
        uiCtrl_list.RefreshData(row, progress, resetListPosition);
    }
}

/// <summary>A picture with a text, and a single goal for which the shop is the way.</summary>
public sealed class UI_Announce__mode3 : AnnouncePage
{
    public UIComponent_announce_mode5 uiScript_goal;

    public override void Refresh(CSV_business row, ProtoData_business__list_userInfo progress, bool resetListPosition)
    {
        base.Refresh(row, progress, resetListPosition);
        uiScript_goal.Init(0, row, progress);
    }
}

/// <summary>A large picture.</summary>
public sealed class UI_Announce__mode4 : AnnouncePage;

/// <summary>A picture, and goals for which the shop is the way.</summary>
public sealed class UI_Announce__mode5 : AnnouncePage
{
    public UICtrl_announce_mode5 uiCtrl_list;

    public override void Refresh(CSV_business row, ProtoData_business__list_userInfo progress, bool resetListPosition)
    {
        base.Refresh(row, progress, resetListPosition);
        uiCtrl_list.RefreshData(row, progress, resetListPosition);
    }
}

/// <summary>A long text, which has more room where no button stands below it.</summary>
public sealed class UI_Announce__mode6 : AnnouncePage
{
    public SceneObject TextWithButton, TextWithOutButton;
    public Panel uiPanel_1, uiPanel_2;
    public Label uiLabel_desc2;

    public override void Refresh(CSV_business row, ProtoData_business__list_userInfo progress, bool resetListPosition)
    {
        base.Refresh(row, progress, resetListPosition);
        uiLabel_desc2.Text = BodyOf(row);
        TextWithButton.Active = row.gotoUI.Length > 0;
        TextWithOutButton.Active = row.gotoUI.Length == 0;
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_1, 0);
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_2, 0);
    }
}
