namespace Kazro.Client.Ui;

/// <summary>A buddy on the loading screen of a co-op battle.</summary>
public sealed class UIComponent_loadBuddy : UIComponentBase
{
    public Sprite uiSprite_portrait, uiSprite_awaken, uiSprite_trait;
    public Label uiLabel_name, uiLabel_level;

    public override void Reset() { }

    public void Init(Buddy in_buddy)
    {
        Coop.ShowBuddy(in_buddy, uiSprite_portrait, uiSprite_trait, uiSprite_awaken);
        uiLabel_name.Text = in_buddy.BindChar.OrNull()?.Data?.name ?? "";
        uiLabel_level.Text = Localization.Get("Code_UI__Level") + in_buddy.Level;
    }
}
