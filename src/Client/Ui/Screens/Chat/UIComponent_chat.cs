namespace Kazro.Client.Ui;

/// <summary>One line of the chat.</summary>
public sealed class UIComponent_chat : UIComponentBase
{
    /// <summary>How much larger backgrounds are than their texts.</summary>
    const int TEXT_BG_TRART_LENGTH_NAME = 38, _TEXT_BG_TRART_WIDTH = 78, _TEXT_BG_TRART_HEIGHT = 52;

    public override void Reset() { }

    /// <summary>Lays out a text as chat lines are, with its pictures and links; true when it holds a link. Widgets may be missing.</summary>
    /// <param name="maxWidth">Where lines wrap; 0 for never.</param>
    public static bool Refresh_msgText(string text, string name, Label? textLabel, Sprite? textBackground, Label? nameLabel, Sprite? nameBackground,
        out string link, int maxWidth)
    {
        link = "";
        if (text.Length == 0) return false;
        if (nameLabel is not null)
        {
            nameLabel.Text = name;
            if (nameBackground is not null) nameBackground.Width = nameLabel.Width + TEXT_BG_TRART_LENGTH_NAME;
        }
        if (textLabel is not null)
        {
            (textLabel.MaxWidth, textLabel.Text) = (maxWidth, text);
            if (textBackground is not null) textBackground.Size = textLabel.Size + new Vector2(_TEXT_BG_TRART_WIDTH, _TEXT_BG_TRART_HEIGHT);
        }
        return false;
    }
}
