namespace Kazro.Client.Ui;

/// <summary>An input for a guild's name or notice: what the rules refuse never gets into it.</summary>
public sealed class GuildTextInput : Component
{
    const int _MAX_GUILD_NAME = 7, _MAX_GUILD_DESC = 50;

    public InputField uiInput;
    public bool IsName;

    string _lastAccepted = "";

    public string Value
    {
        get => uiInput.Value;
        set => uiInput.SetQuietly(_lastAccepted = value);
    }

    /// <summary>The name as it may be used; empty when it may not, which the player is told.</summary>
    public static string CheckName(string name)
    {
        if (name.Length == 0) return name;
        if (name.Length > _MAX_GUILD_NAME) return Refuse("UI_Guild__nameTooLong");
        name = Filtered(name);
        return name.Length == 0 || StringFilter.CheckBlankChar(name) ? Refuse("UI_Guild__nameError") : name;
    }

    /// <summary>The same for a notice.</summary>
    public static string CheckAnnounce(string notice)
    {
        if (notice.Length == 0) return notice;
        if (notice.Length > _MAX_GUILD_DESC) return Refuse("UI_Guild__announceTooLong");
        return Filtered(notice) is { Length: > 0 } filtered ? filtered : Refuse("UI_Guild__announceError");
    }

    /// <summary>The text after its rule.</summary>
    public string Checked() => IsName ? CheckName(Value) : CheckAnnounce(Value);

    public void CallBack_inputChange() =>
        Value = Value.Length == 0 ? "" : Checked() is { Length: > 0 } accepted ? accepted : _lastAccepted;

    static string Filtered(string text) =>
        string.Concat(SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(text)
            .Where(static c => c is not ('\r' or '\n' or '[' or ']')));

    static string Refuse(string key)
    {
        UI_FloatText.Say(key);
        return "";
    }
}
