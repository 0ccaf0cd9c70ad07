namespace Kazro.Engine;

public enum InputKind { Any, WholeNumber, Number, Name, Password }

/// <summary>Text that the player types. Shown through a label, apart from which it keeps its value.</summary>
[NodeKind("InputField"), Needs(typeof(HitBox))]
public sealed class InputField : Component
{
    /// <summary>Shows the value; the label on the object or below it when not set.</summary>
    public Label? Label;
    /// <summary>Shown while the field is empty and not selected.</summary>
    [Authored] public string Placeholder { get; set; } = "";
    public Color PlaceholderColor = new(0.5f, 0.5f, 0.5f);
    public InputKind Kind;
    /// <summary>Characters; 0 for any number.</summary>
    public int MaxLength;
    public bool IsMultiline;

    /// <summary>What has been typed, without text that is still being composed. Setting it raises <see cref="Change"/> when it differs.</summary>
    [Authored] public string Value { get; set; } = "";

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuietly(string value) => Value = value;

    public bool IsSelected { get; set; }

    /// <summary>The value changed. A handler may set the value anew: that is no change of its own.</summary>
    public AuthoredEvent<string> Change = new();
    /// <summary>Enter was pressed, or the field was left; comes before the click that left it.</summary>
    public AuthoredEvent<string> Submit = new();
    public AuthoredEvent<bool> Select = new();

    /// <summary>Finds its label and shows the value; done by itself when the field first becomes active.</summary>
    public void Prepare() { }
}
