namespace Kazro.Client.Ui;

/// <summary>The player's rating, and what it adds to every buddy.</summary>
public sealed class UI_Character_compositeValuePopInfo : CharacterPage
{
    static readonly Vector3 _POSITION_1 = Vector3.Zero, _POSITION_2 = new(-215, 0, 0);

    public Label uiLabel_total, uiLabel_hp, uiLabel_attack, uiLabel_hpBonus, uiLabel_attackBonus, uiLabel_help;
    public SceneObject uiObj_help;
    public Transform uiTrans_content;

    public override void Init()
    {
        base.Init();
        ShowHelp(false);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        CompositeValueSystem rating = Master.CompositeValueSubSystem;
        uiLabel_total.Text = $"{rating.GetCompositeValue(0, 0)}";
        uiLabel_hp.Text = $"{rating.GetCompositeValue_hp(0, 0)}";
        uiLabel_attack.Text = $"{rating.GetCompositeValue_attack(0, 0)}";
        uiLabel_hpBonus.Text = $"{rating.GetCompositeValueBonus_hp(0, 0)}";
        uiLabel_attackBonus.Text = $"{rating.GetCompositeValueBonus_attack(0, 0)}";
        uiLabel_help.Text = Text("UI_Character_compositeValuePopInfo__help");
    }

    public void CB_help() => ShowHelp(!uiObj_help.Active);

    public void CB_close() => closeMe();

    void ShowHelp(bool isShown)
    {
        uiObj_help.Active = isShown;
        uiTrans_content.LocalPosition = isShown ? _POSITION_2 : _POSITION_1;
    }
}
