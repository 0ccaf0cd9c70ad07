namespace Kazro.Client.App;

/// <summary>The player is in the game: tasks, player rank and tutorials go on.</summary>
public sealed class InGameState : IState
{
    public void OnEnter()
    {
        Singleton<PlayerManager>.Get().Master.StartStaminiaLoopCheck(0);
        Singleton<CityNPCManager>.Create();
        Singleton<TaskManager>.Get().ClearWaitCompleteList();
        Signals.Find<Signal_Task__CheckAutoComplete>()?.Invoke();
        SceneSingleton<CityRandomPlayMgr>.Get()?.StartRefreshRandomPlay();
    }

    public void Update()
    {
        Singleton<TaskManager>.Get().UpdateMe();
        Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.UpdateMe();
        Singleton<TutorialManager>.Get().UpdateMe();
    }

    public void OnExit() => Singleton<TaskManager>.Get().ClearWaitCompleteList();
    public void OnOverlap() { }
    public void OnResume() { }
}
