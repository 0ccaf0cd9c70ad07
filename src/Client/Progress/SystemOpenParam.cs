namespace Kazro.Client.Progress;

public enum enumSystemOpenType { HideTillTutoComplete = 1, HideTillTutoStart, HideTillStepComplete, HideTillPlayerLevel }

/// <summary>What opens a feature. Asking makes no manager that isn't there yet.</summary>
public sealed record SystemOpenParam(int MyType, int Param, string CloseNotify)
{
    /// <summary>The account skips tutorials, and all features are open to it.</summary>
    public static bool SkipsTutorials =>
        Singleton<TaskManager>.Valid() && Singleton<TaskManager>.Get().Param_get(TutorialManager.NAME_SKIP_TUTO_PARAM) == 1;

    public bool IsOpened() => IsOk(MyType, Param);

    public static bool IsOk(int in_type, int in_param) => (enumSystemOpenType)in_type switch
    {
        enumSystemOpenType.HideTillTutoComplete => Tutorial(in_param, static (tutorials, id) => tutorials.IsComplete(id)),
        enumSystemOpenType.HideTillTutoStart =>
            Tutorial(in_param, static (tutorials, id) => tutorials.IsProcessing(id) || tutorials.IsComplete(id)),
        enumSystemOpenType.HideTillStepComplete => Singleton<TaskManager>.Valid()
            && Singleton<TaskManager>.Get()
                .GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(in_param)) == (int)EnumTaskStepStatus.Completed,
        enumSystemOpenType.HideTillPlayerLevel =>
            Singleton<PlayerManager>.Valid() && Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level >= in_param,
        _ => false,
    };

    static bool Tutorial(int id, Func<TutorialManager, int, bool> reached)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Tutorial>(id) is not { } row) return false;
        if (row.canSkip == 1 && SkipsTutorials) return true;
        return Singleton<TutorialManager>.Valid() && reached(Singleton<TutorialManager>.Get(), id);
    }
}
