namespace Kazro.Client.Helpers;

// Task steps by their numbers.
public static partial class GLMisc
{
    public static TaskData? GetTaskDataByUniID(int in_uniID) => null;

    /// <summary>-1 for an unknown number.</summary>
    public static int GetStepIdByUniID(int in_uniID) => -1;
}
