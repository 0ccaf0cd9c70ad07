namespace Kazro.Client.Story;

/// <summary>A table of the stories' dialogue commands: each key with its values.</summary>
public sealed class BehaviourDialogData
{
    public const string FUNC_NAME__DIALOG = "Dialog_showText_pre";
    public const string FUNC_NAME__DIALOG_PORTRAIT = "Portrait_show";
    public const string FUNC_NAME__DIALOG_PORTRAIT_CHANGE = "Portrait_changePose";
    public const string FUNC_NAME__RADIO = "Dialog_clubTalk_pre";
    public const string FUNC_NAME__SOUND = "Play_soundEffect";

    const char Separator = '&';

    public List<string> ListBtDialogCommand_key = [], ListBtDialogCommand_value = [];

    public int Count() => ListBtDialogCommand_key.Count;

    public bool ContainsKey(string in_key) => ListBtDialogCommand_key.Contains(in_key);

    public List<string> GetValue(string in_key) =>
        ListBtDialogCommand_key.IndexOf(in_key) is >= 0 and var index
            ? [.. ListBtDialogCommand_value[index].Split(Separator)]
            : [];

    public void Add(string in_key, List<string>? values)
    {
        if (values is null || ContainsKey(in_key)) return;
        ListBtDialogCommand_key.Add(in_key);
        ListBtDialogCommand_value.Add(string.Join(Separator, values));
    }

    /// <summary>The two share their lists from now on.</summary>
    public void CopyFrom(BehaviourDialogData? source)
    {
        if (source is not null)
        {
            ListBtDialogCommand_key = source.ListBtDialogCommand_key;
            ListBtDialogCommand_value = source.ListBtDialogCommand_value;
        }
    }
}
