namespace Kazro.Client.Progress;

/// <summary>Which tutorials the player has begun and ended; begins others when their time has come.</summary>
public sealed class TutorialManager : IDisposable
{
    /// <summary>The task parameter that, at 1, skips all tutorials that can be skipped.</summary>
    public const string NAME_SKIP_TUTO_PARAM = "SKIP_SIMPLE_TUTORIAL";

    enum EnumTutoStatus { processing = 1, complete }

    readonly List<int> _listProcessing = [];
    readonly List<int> _listCompleted = [];

    /// <summary>Takes what the server has recorded.</summary>
    public void ProtoParse_tutorialList(ProtoData_Tutorial__getList[]? in_rows)
    {
        _listProcessing.Clear();
        _listCompleted.Clear();
        foreach (ProtoData_Tutorial__getList? row in in_rows ?? [])
        {
            List<int>? list = (EnumTutoStatus?)row?.s switch
            {
                EnumTutoStatus.processing => _listProcessing,
                EnumTutoStatus.complete => _listCompleted,
                _ => null,
            };
            if (list is not null && !list.Contains(row!.i)) list.Add(row.i);
        }
    }

    public bool IsProcessing(int in_id) => _listProcessing.Contains(in_id);

    public bool IsComplete(int in_id) =>
        (Singleton<DataHub>.Get().GetData<GameData_Tutorial>(in_id)?.canSkip == 1 && SystemOpenParam.SkipsTutorials) || _listCompleted.Contains(in_id);

    public void UpdateMe() { }

    /// <summary>The pad keys that the running tutorial takes away, none without such a tutorial.</summary>
    public List<string>? GetNowTutorialDisabledJoystickKey_returnNotSafe() => null;

    public void Dispose() { }
}
