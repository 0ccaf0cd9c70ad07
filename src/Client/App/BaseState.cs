using System.Runtime.ExceptionServices;

namespace Kazro.Client.App;

/// <summary>At the bottom of the stack from the boot to the next restart: steps timers and connections.</summary>
public sealed class BaseState : IState
{
    static readonly Action[] Steps =
    [
        static () => GameTimer.Update(Clock.UnscaledDelta),
        SmoothUpdator.Update,
        static () => Singleton<GameOnlineManager>.Get().UpdateSockets(),
    ];

    public void OnEnter()
    {
        SceneSingleton<KZMain>.Get()!.Run();
        Singleton<StateManager>.Get().PushState<LoginState>();
    }

    // A failing timer must not cut the connections off: all steps run, then the first error goes on.
    public void Update()
    {
        Exception? first = null;
        foreach (Action step in Steps)
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                first ??= e;
            }
        }
        if (first is not null) ExceptionDispatchInfo.Throw(first);
    }

    public void OnExit() { }
    public void OnOverlap() { }
    public void OnResume() { }
}
