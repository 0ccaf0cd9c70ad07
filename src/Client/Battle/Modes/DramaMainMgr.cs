namespace Kazro.Client.Battle;

/// <summary>Shows the world of a story in the mode that it was entered with.</summary>
public sealed class DramaMainMgr : Component
{
    protected override void OnCreated() => Signals.Subscribe<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_World__LoadEnd>(Callback_WorldLoadEnd);

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam) =>
        Signals.Find<Signal_World__ModeChangeRequest>()
            ?.Invoke(initParam?.startMode ?? WorldMode.WorldA, WorldChangeMode.Mode2, true);
}
