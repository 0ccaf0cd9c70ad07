namespace Kazro.Client.Ui;

/// <summary>One of a question's answers. The one that it prefers is bright, and framed for who plays with keys.</summary>
public sealed class AnswerButton : Component
{
    public FirstChoice first;
    public Label caption;
    /// <summary>The caption's colour on the bright ground.</summary>
    public Color brightInk;

    public bool IsPreferred
    {
        get => first.IsOn;
        set
        {
            first.IsOn = value;
            GetComponent<Sprite>()!.SpriteName = value ? "button_main" : "button_second";
            caption.Color = value ? brightInk : Color.White;
            caption.IsBold = value;
        }
    }
}
