namespace Kazro.Client.Ui;

/// <summary>An emoji to put into the chat that is open.</summary>
public sealed class UIComponent_emoji : UIComponentBase
{
    public Sprite uiSprite_icon;

    string _emojiName = "";

    public override void Reset() => _emojiName = "";

    public void Init(int number) => uiSprite_icon.SpriteName = _emojiName = $"{ChatSendRules.EmojiFlag}{number}]";

    public void DoClick()
    {
        if (UI_Chat.Shown is { } chat) chat.CallBack_insertEmoji(_emojiName);
        else UI_ChatBubble.Shown?.CB_insertEmoji(_emojiName);
    }
}
