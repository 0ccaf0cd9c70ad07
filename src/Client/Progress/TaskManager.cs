namespace Kazro.Client.Progress;

/// <summary>The player's tasks and their steps.</summary>
public sealed class TaskManager : IDisposable
{
    public void UpdateMe() { }

    /// <summary>Forgets the steps that wait for their completion to be sent.</summary>
    public void ClearWaitCompleteList() { }

    public void Dispose() { }
}
