namespace Kazro.Client.Ui;

/// <summary>The letter that the player signs to draw.</summary>
public sealed class GachaPageSign : Component
{
    public SceneObject uiObj_signPanel, uiObj_tip;
    public Label uiLabel_recipient, uiLabel_sender;
    public UICtrl_drawPanel uiCtrl_draw;

    public void Init()
    {
        uiLabel_recipient.Text = Singleton<PlayerManager>.Get().Master.Name;
        uiLabel_sender.Text = Localization.Get("UI_Gacha__senderName");
        uiCtrl_draw.Init();
        UI_Gacha.Open?.UpdateCollection();
    }

    public void Refresh() => uiObj_tip.Active = true;

    public void CB_skip()
    {
        if (UI_Gacha.Open is not { } screen) return;
        // A stroke that ends after the answer would pay for a second draw.
        uiCtrl_draw.Disarm();
        screen.Callback_sign(true);
    }
}
