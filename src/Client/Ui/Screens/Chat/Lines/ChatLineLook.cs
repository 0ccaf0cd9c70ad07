namespace Kazro.Client.Ui;

/// <summary>One of the three looks of a chat line: who speaks, and his words in their bubble.</summary>
public sealed class ChatLineLook : Component
{
    public UIComponent_portrait uiComponent_portrait;
    public Label uiLabel_name, uiLabel_text;
    public Sprite uiSprite_nameBg, uiSprite_textBg;
}
