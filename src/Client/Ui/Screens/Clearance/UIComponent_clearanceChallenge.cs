namespace Kazro.Client.Ui;

/// <summary>A rank challenge: grey until it is done, with a dot while its points wait.</summary>
public sealed class UIComponent_clearanceChallenge : TappedRow
{
    public Sprite uiSprite_icon;
    public Label uiLabel_name, uiLabel_exp;
    public SceneObject uiObj_choose, uiObj_redDot;

    ClearanceSystem? _rank;

    public GameData_ClearanceChallenge? Data { get; private set; }
    public int Id => Data?.ID ?? -1;
    public bool IsComplete { get; private set; }
    public bool IsChoosed => uiObj_choose.Active;

    public override void Reset()
    {
        base.Reset();
        Data = null;
        _rank = null;
        IsComplete = false;
        GLMisc.SetSpriteEnable(uiSprite_icon.Object, false);
        uiObj_choose.Active = uiObj_redDot.Active = false;
    }

    public void Init(Player? in_player, GameData_ClearanceChallenge? in_data)
    {
        if (in_player is null || in_data is null) return;
        Data = in_data;
        _rank = in_player.ClearanceSubSystem;
        uiSprite_icon.Source = RankLooks.Icon(in_data);
        uiLabel_name.Text = in_data.name;
        uiLabel_exp.Text = $"{in_data.rewardExp}";
        RefreshStatus();
    }

    /// <returns>Whether its points wait to be taken.</returns>
    public bool RefreshStatus()
    {
        if (_rank is null) return false;
        IsComplete = _rank.IsDone(Id);
        GLMisc.SetSpriteEnable(uiSprite_icon.Object, IsComplete);
        return uiObj_redDot.Active = _rank.PointsWait(Id);
    }

    public void SetChoosed(bool in_choosed) => uiObj_choose.Active = in_choosed;

    public void DoClick() => UIMgr.GetUI<UI_Clearance_challenge>(Name_UI.UI_Clearance_challenge)?.CallBack_challengeChoosed(Data);

    public override void CB_Click() => DoClick();
}
