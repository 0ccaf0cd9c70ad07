namespace Kazro.Client.Ui;

/// <summary>Shows a buddy or a skin, which can be turned.</summary>
public sealed class SimpleModelCharacter : Component
{
    public Camera uiCamera_character;
}
