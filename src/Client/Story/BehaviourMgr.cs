namespace Kazro.Client.Story;

/// <summary>Owns the agents that play stories: one for each tree that runs, until it ends or a world begins to load.</summary>
public sealed class BehaviourMgr : Component
{
    sealed record AgentObject(TreeAgent obj, Action<TreeAgent>? endAction);

    readonly List<AgentObject> _listPureLogicAgent = [];
    bool _isBehaviourLegal;

    static SignalManager Signals => Singleton<SignalManager>.Get();

    /// <summary>Begins a story; none while a world loads and for one that isn't there. One that runs already is not begun anew.</summary>
    public DramaAgent? CreateDramaAgent(string name, Action<TreeAgent>? endAction) => createAgent<DramaAgent>(name, endAction);

    public int GetNowBTAgentCount() => _listPureLogicAgent.Count;

    protected override void OnCreated()
    {
        BehaviourTree.Open = static name => Singleton<AssetsManager>.Get().Load<TextAsset>(name + ".bson") is { } tree ? tree.Bytes : null;
        Signals.Subscribe<Signal_SceneTaskLoadBegin>(callback_clearAllAgent);
        Signals.Subscribe<Signal_BT__AgentEnd>(callback_agentEnd);
        Signals.Subscribe<Signal_World__LoadBegin>(callback_worldLoadBegin);
        Signals.Subscribe<Signal_World__LoadEnd>(callback_worldLoadEnd);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_SceneTaskLoadBegin>(callback_clearAllAgent);
        Signals.Unsubscribe<Signal_BT__AgentEnd>(callback_agentEnd);
        Signals.Unsubscribe<Signal_World__LoadBegin>(callback_worldLoadBegin);
        Signals.Unsubscribe<Signal_World__LoadEnd>(callback_worldLoadEnd);
    }

    T? createAgent<T>(string name, Action<TreeAgent>? endAction) where T : TreeAgent, new()
    {
        if (!_isBehaviourLegal) return null;
        if (_listPureLogicAgent.Find(running => running.obj.Object.Name == name) is { } known) return known.obj as T;
        T agent = new SceneObject(name, Transform).AddComponent<T>();
        if (!agent.SetTree(name))
        {
            Objects.Destroy(agent.Object);
            return null;
        }
        _listPureLogicAgent.Add(new AgentObject(agent, endAction));
        Debug.Log("Story begins: " + name);
        return agent;
    }

    void callback_agentEnd(Component in_agent)
    {
        int at = _listPureLogicAgent.FindLastIndex(running => running.obj == in_agent);
        if (at < 0) return;
        AgentObject ended = _listPureLogicAgent[at];
        _listPureLogicAgent.RemoveAt(at);
        ended.endAction?.Invoke(ended.obj);
        Objects.Destroy(ended.obj.Object);
    }

    void callback_clearAllAgent(int id)
    {
        foreach (AgentObject running in _listPureLogicAgent)
        {
            // Until the frame is over it still has its name, and the next story may be called the same.
            running.obj.Object.Name += "-";
            Objects.Destroy(running.obj.Object);
        }
        _listPureLogicAgent.Clear();
    }

    void callback_worldLoadBegin(int id)
    {
        _isBehaviourLegal = false;
        callback_clearAllAgent(id);
    }

    void callback_worldLoadEnd(int id, WorldSceneInitParam? initParam) => _isBehaviourLegal = true;
}
