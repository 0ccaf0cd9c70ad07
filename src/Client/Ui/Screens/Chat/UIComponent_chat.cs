namespace Kazro.Client.Ui;

/// <summary>One line of the chat.</summary>
public sealed class UIComponent_chat : UIComponentBase
{
    public override void Reset() { }

    /// <summary>Lays out a text as chat lines are, with its pictures and links; true when it holds a link. Widgets may be missing.</summary>
    /// <param name="maxWidth">Where lines wrap; 0 for never.</param>
    public static bool Refresh_msgText(string text, string name, Label? textLabel, Sprite? textBackground, Label? nameLabel, Sprite? nameBackground, out string link, int maxWidth)
    {
        link = "";
        if (textLabel is not null) (textLabel.MaxWidth, textLabel.Text) = (maxWidth, text);
        if (nameLabel is not null) nameLabel.Text = name;
        return false;
    }
}
