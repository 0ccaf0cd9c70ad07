namespace Kazro.Client.Ui;

/// <summary>Tells over a page how far something has just risen, and goes by itself.</summary>
public sealed class RiseBanner : Component
{
    const string Clip = "UI_Risen";

    public StatePlayer uiAnimator;
    public Label uiLabel_title, uiLabel_from, uiLabel_to;

    public void Show(string titleKey, object from, object to)
    {
        uiLabel_title.Text = Localization.Get(titleKey);
        uiLabel_from.Text = $"{from}";
        uiLabel_to.Text = $"{to}";
        uiAnimator.PlayClip(Clip);
    }
}
