using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>One line of the chat: the player's own at the right, those of others and of the game at the left.</summary>
public class UIComponent_chat : UIComponentBase
{
    public const int MIN_HEIGHT = 160;

    /// <summary>How much larger backgrounds are than their texts.</summary>
    public const int TEXT_BG_TRART_LENGTH_NAME = 38, _TEXT_BG_TRART_WIDTH = 78, _TEXT_BG_TRART_HEIGHT = 52;

    const int _TEXT_HEIGHT_WHILE_MIN = 36, _MAX_TEXT_LENGTH = 910, _MY_TEXT_LEFT_INTERVAL = 30;

    /// <summary>Where own lines stand: beside a list of people, and on the wider pages of world and system.</summary>
    const int _X_NODE_ME_1 = -104, _X_NODE_ME_2 = 72;

    const string _JSON_TEXT_COLOR = "[10F0F0]";

    /// <summary>Strangers write without end; so many heights are kept.</summary>
    const int HeightsKept = 512;

    static readonly Dictionary<string, float> _dictContentHeight = [];

    public ChatLineLook uiObj_Me, uiObj_Other, uiObj_System;
    public SceneObject uiObj_systemDateTime;
    public Label uiLabel_systemTime;
    public HitBox uiCollider_hyperLink;

    /// <summary>The line's place in its list.</summary>
    [NotAuthored] public int Index = -1;

    string _hyperLinkString = "";

    public MessageData_client? Line { get; private set; }

    /// <summary>Links of this type and later ones lead nowhere from this kind of row.</summary>
    protected virtual EnumHyperLinkType FirstDeadLink => EnumHyperLinkType.END;

    public override void Reset()
    {
        Line = null;
        Index = -1;
        _hyperLinkString = "";
        uiObj_Me.Object.Active = uiObj_Other.Object.Active = uiObj_System.Object.Active =
            uiCollider_hyperLink.Object.Active = false;
    }

    public virtual void Init(MessageData_client? line, UI_Chat.EnumChatPage page)
    {
        if (line is null) return;
        Line = line;
        GLMisc.SetLocalX(uiObj_Me.Transform,
            page is UI_Chat.EnumChatPage.World or UI_Chat.EnumChatPage.System ? _X_NODE_ME_2 : _X_NODE_ME_1);
        ChatLineLook look = uiObj_Other;
        EnumPortraitType who = EnumPortraitType.Other;
        if (line.SrcUserId == Singleton<PlayerManager>.Get().Master.UserID)
        {
            look = uiObj_Me;
            who = EnumPortraitType.Me;
        }
        else if (line.IsSystemMessage())
        {
            look = uiObj_System;
            who = EnumPortraitType.System;
        }
        foreach (ChatLineLook one in (ReadOnlySpan<ChatLineLook>)[uiObj_Me, uiObj_Other, uiObj_System])
            one.Object.Active = one == look;

        // Written also when it is empty: the row has shown another line before.
        string name = who == EnumPortraitType.System ? Localization.Get("UI__SYSTEM") : StrangerText.Plain(line.SrcUserName);
        string text = formatChatContent(line.Shown, out _hyperLinkString, FirstDeadLink);
        Write(text, name, look.uiLabel_text, look.uiSprite_textBg, look.uiLabel_name, look.uiSprite_nameBg, _MAX_TEXT_LENGTH);
        look.uiComponent_portrait.Init(who, line.HeadIcon, line.HeadFrame);
        Sprite bubble = look.uiSprite_textBg;
        if (who == EnumPortraitType.Me)
        {
            GLMisc.SetLocalX(look.uiLabel_text.Transform,
                bubble.Transform.LocalPosition.X - bubble.Width + _MY_TEXT_LEFT_INTERVAL);
        }
        if (who == EnumPortraitType.System)
        {
            uiLabel_systemTime.Text = Misc.Timestamp2DateTime(line.CreateTime).ToString("t", CultureInfo.CurrentCulture);
            uiObj_systemDateTime.Active = page == UI_Chat.EnumChatPage.System;
        }

        uiCollider_hyperLink.Object.Active = _hyperLinkString.Length > 0;
        if (_hyperLinkString.Length == 0) return;
        uiCollider_hyperLink.Size = new Vector3(bubble.Size, 1);
        Vector3 middle = WidgetBounds.Of(bubble.Transform, Transform).Center;
        GLMisc.SetLocalXY(uiCollider_hyperLink.Transform, middle.X, middle.Y);
    }

    public void CB_clickHead() => ShowPlayerPopWindow(Line?.SrcUserId ?? -1);

    public void CB_clickHyperLink()
    {
        if (ChatHyperLinkDataBase.GetType(_hyperLinkString) < FirstDeadLink) ChatLinks.Follow(_hyperLinkString);
    }

    /// <summary>Opens the card of a player.</summary>
    public static void ShowPlayerPopWindow(int userId)
    {
        if (userId >= 1) UI_PopPlayerInfo.Open(userId, null);
    }

    /// <summary>
    /// Lays out a text as chat lines are, with its pictures and links; true when it holds a link. Widgets may be missing.
    /// </summary>
    /// <param name="maxWidth">Where lines wrap; 0 for never.</param>
    public static bool Refresh_msgText(string text, string name, Label? textLabel, Sprite? textBackground,
        Label? nameLabel, Sprite? nameBackground,
        out string link, int maxWidth)
    {
        string shown = formatChatContent(text, out link);
        if (text.Length > 0) Write(shown, name, textLabel, textBackground, nameLabel, nameBackground, maxWidth);
        return link.Length > 0;
    }

    public static float GetHeight(Label? testLabel, MessageData_client? line)
    {
        if (testLabel == null || line is null) return MIN_HEIGHT;
        if (_dictContentHeight.TryGetValue(line.Shown, out float height)) return height;
        if (_dictContentHeight.Count >= HeightsKept) _dictContentHeight.Clear();
        return _dictContentHeight[line.Shown] = Measure(testLabel!, formatChatContent(line.Shown, out _));
    }

    /// <summary>A text with the coloured title of its first link in place of that link.</summary>
    /// <param name="firstDead">Links from this type on have no title.</param>
    public static string formatChatContent(string text, out string payload, EnumHyperLinkType firstDead = EnumHyperLinkType.END)
    {
        string? found = ChatHyperLinkDataBase.FindPayload(text);
        payload = found ?? "";
        if (found is null) return text;
        string title = ChatHyperLinkDataBase.GetType(payload) < firstDead ? ChatLinks.parseJsonReplaceName(payload) : "";
        return text.Replace(ChatHyperLinkDataBase.Wrap(payload), _JSON_TEXT_COLOR + title + "[-]");
    }

    protected static float Measure(Label testLabel, string formatted)
    {
        testLabel.MaxWidth = _MAX_TEXT_LENGTH;
        testLabel.Text = formatted;
        return MIN_HEIGHT + Math.Max(0, testLabel.Height - _TEXT_HEIGHT_WHILE_MIN);
    }

    static void Write(string text, string name, Label? textLabel, Sprite? textBackground, Label? nameLabel,
        Sprite? nameBackground, int maxWidth)
    {
        if (nameLabel is not null)
        {
            nameLabel.Text = name;
            if (nameBackground is not null) nameBackground.Width = nameLabel.Width + TEXT_BG_TRART_LENGTH_NAME;
        }
        if (textLabel is null) return;
        textLabel.MaxWidth = maxWidth;
        textLabel.Text = text;
        if (textBackground is not null)
            textBackground.Size = textLabel.Size + new Vector2(_TEXT_BG_TRART_WIDTH, _TEXT_BG_TRART_HEIGHT);
    }
}
