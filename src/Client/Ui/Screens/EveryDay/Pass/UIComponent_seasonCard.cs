namespace Kazro.Client.Ui;

/// <summary>A level of the season pass, with the rewards of its two lines.</summary>
public sealed class UIComponent_seasonCard : UIComponentBase
{
    public SceneObject uiObj_TitleOk, uiObj_TitleNot, uiObj_gotNormal, uiObj_gotSpecial;
    public Label uiLabel_lv1, uiLabel_lv2;
    public UIComponent_item uiScript_itemNormal, uiScript_itemSpecial;

    public override void Reset() => uiObj_gotNormal.Active = uiObj_gotSpecial.Active = false;

    public void Init(CSV_Passport in_data, List<int> in_rewardGot, List<int> in_rewarBetterdGot, int in_nowLv)
    {
        Prizes.Show(uiScript_itemNormal, Prizes.OfPair(in_data.reward));
        Prizes.Show(uiScript_itemSpecial, Prizes.OfPair(in_data.better_reward));
        uiLabel_lv1.Text = uiLabel_lv2.Text = Localization.Get("Code_UI__Level") + in_data.level;
        uiObj_TitleOk.Active = in_nowLv >= in_data.level;
        uiObj_TitleNot.Active = in_nowLv < in_data.level;
        uiObj_gotNormal.Active = in_rewardGot.Contains(in_data.id);
        uiObj_gotSpecial.Active = in_rewarBetterdGot.Contains(in_data.id);
    }
}
