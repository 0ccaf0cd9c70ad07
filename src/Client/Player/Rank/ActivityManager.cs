namespace Kazro.Client.Players;

/// <summary>The timed activities that the server offers: when they are open, and how they are entered.</summary>
public sealed class ActivityManager : IDisposable
{
    public ProtoData_Activity_ActivityData[] ActivityDataList { get; private set; } = [];

    public ProtoData_Activity_ActivityData? GetActivityData(int id) => null;
    /// <param name="refreshDataList">Gets the new list before <see cref="GetActivityData"/> knows it.</param>
    public void RequestDataList(Action<ProtoData_Activity_ActivityData[]>? refreshDataList, Action? callback) { }
    public void RequestActivity(int actID) { }
    public bool IsValidInCurrentTime(ProtoData_Activity_ActivityData? actData) => false;
    public static bool ActivityWeekValid(ProtoData_Activity_ActivityData? in_actData, int in_addDay) => false;
    public static bool ActivityDateValid(ProtoData_Activity_ActivityData? in_actData, int in_addDay) => false;
    public void Dispose() { }
}
