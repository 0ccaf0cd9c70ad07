namespace Kazro.Client.Story;

/// <summary>Starts a story when its object appears.</summary>
public sealed class BehaviourStarter : Component
{
    [Names("tree")] public string BehaviourName = "";

    protected override void OnEnabled()
    {
        if (BehaviourName.Length > 0) SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(BehaviourName, null);
    }
}
