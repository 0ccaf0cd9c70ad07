using System.Text;

namespace Kazro.Client.Ui;

/// <summary>What a typed line must pass before it is sent, the same in the chat window and in the bubble chat.</summary>
public sealed class ChatSendRules
{
    public const string EmojiFlag = "[emo";
    public const float _INTERVAL_SEND = 3;
    public const int _MAX_EMOJI_PER_CHAT = 3;

    /// <summary>In UTF-8; a line is shorter.</summary>
    const int TooManyBytes = 256;

    double _lastChatSendTime;

    public static int CountEmoji(string text) => text.AsSpan().Count(EmojiFlag);

    /// <summary>Whether one more emoji may go into a text; says so when not.</summary>
    public static bool HasRoomForEmoji(string text)
    {
        if (CountEmoji(text) < _MAX_EMOJI_PER_CHAT) return true;
        UI_FloatText.Tell(Name_FloatText.MaxEmoji);
        return false;
    }

    /// <summary>Takes the line out of an input; none when it is refused. What the player has typed then stays there.</summary>
    /// <param name="isShare">The game has built the text, so it may hold a link.</param>
    public string? Take(InputField input, bool isShare)
    {
        if (MessageManager.TellIfCutOff()) return null;
        string text = WithoutColors(StrangerText.Visible(input.Value));
        if (!isShare) text = text.Replace(ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN, "*");
        if (CountEmoji(text) > _MAX_EMOJI_PER_CHAT) return Refuse(Name_FloatText.MaxEmoji);
        bool isTooSoon = Clock.RealTime - _lastChatSendTime < _INTERVAL_SEND,
            isTooLong = Encoding.UTF8.GetByteCount(text) >= (isShare ? ChatHyperLinkDataBase.LongestLink + 1 : TooManyBytes);
        if (!isTooSoon && !isTooLong || isShare) input.Value = "";
        if (isTooSoon) return Refuse(Name_FloatText.ChatLimitSend);
        if (isTooLong) return Refuse(Name_FloatText.WordsTooLong);
        _lastChatSendTime = Clock.RealTime;
        return text.Length > 0 ? text : null;
    }

    // First, and again and again: what is left of "[[-]#" would be a link.
    static string WithoutColors(string text)
    {
        while (GLMisc.StripOutColorString(text) is var shorter && shorter.Length < text.Length) text = shorter;
        return text;
    }

    static string? Refuse(string reason)
    {
        UI_FloatText.Tell(reason);
        return null;
    }
}
