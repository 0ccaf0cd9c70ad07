namespace Kazro.Client.Ui;

/// <summary>One of the player's teams, by its name.</summary>
public sealed class UICtrl_TeamButton : Component
{
    public Label uiLabel_teamNameChoosed, uiLabel_teamNameUnchoose;
    public SceneObject uiObj_choosed, uiObj_unChoose;

    int _teamID = 1;

    public void Init(int in_teamId, string in_name)
    {
        _teamID = in_teamId;
        uiLabel_teamNameChoosed.Text = in_name;
        uiLabel_teamNameUnchoose.Text = in_name;
    }

    public void Callback_refresh(int chosenId)
    {
        uiObj_choosed.Active = chosenId == _teamID;
        uiObj_unChoose.Active = chosenId != _teamID;
    }

    public void CB_click() => UIMgr.GetUI<UI_Team>(Name_UI.UI_Team)?.Callback_ChooseTeam(_teamID);
}
