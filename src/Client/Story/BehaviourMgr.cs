namespace Kazro.Client.Story;

/// <summary>Runs all stories: makes their agents, ends them, and throws them away when the world changes.</summary>
public sealed class BehaviourMgr : Component
{
    /// <summary>A running agent and who waits for its end.</summary>
    sealed record AgentObject(TreeAgent obj, Action<TreeAgent>? endAction);

    const double BetweenStories = 1;

    readonly List<AgentObject> _listPureLogicAgent = [];
    double _lastDramaOverTime = double.NegativeInfinity;
    bool _isBehaviourLegal;
    readonly SignalListener _signals = new();

    protected override void OnCreated()
    {
        KZFileManager files = new();
        BehaviourTree.Open = name => files.FileOpen("Resources/" + name, KZFileManager.Extension);
        _signals.Listen<Signal_SceneTaskLoadBegin>(callback_clearAllAgent);
        _signals.Listen<Signal_BT__AgentEnd>(callback_agentEnd);
        _signals.Listen<Signal_World__LoadBegin>(callback_worldLoadBegin);
        _signals.Listen<Signal_World__LoadEnd>(callback_worldLoadEnd);
    }

    protected override void OnDestroyed() => _signals.Dispose();

    // A story is over only when the server has taken what it did: until then the same one would be chosen again. What is asked
    // quietly meanwhile is no part of it: while people keep coming into the square, that may never end.
    protected override void Update()
    {
        if (!isLastDramaOverAWhile() && Singleton<GameOnlineManager>.Get().Owes(static _ => true))
            _lastDramaOverTime = Clock.RealTime;
    }

    /// <summary>Plays a story scene or a tutorial; none while a world loads, and for a tree that isn't there.</summary>
    public DramaAgent? CreateDramaAgent(string in_name, Action<TreeAgent>? endAction) =>
        createAgent<DramaAgent>(in_name, endAction);

    /// <summary>Lets a tree fill the open codex.</summary>
    public Codex? CreateCodexAgent(string in_name, Action<TreeAgent>? endAction) => createAgent<Codex>(in_name, endAction);

    /// <summary>Lets a tree choose which story to play.</summary>
    public void CreateDramaSelectorAgent(string in_name) => createAgent<DramaSelectorAgent>(in_name, null);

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
        Debug.Log($"behaviour start: {name}");
        return agent;
    }

    /// <summary>No other story runs, and no screen keeps stories away.</summary>
    /// <param name="waitAWhile">Nor has one just ended.</param>
    public bool IsOkToStartNewDrama(bool waitAWhile) =>
        _listPureLogicAgent.Count == 0 && (!waitAWhile || isLastDramaOverAWhile()) && !UIMgr.IsOpenedUIsHasDisableTrigger();

    /// <summary>Cuts all stories off; none begins before the next world is there.</summary>
    public void StopAll() => setBtLegalStaste(false);

    public int GetNowBTAgentCount() => _listPureLogicAgent.Count;

    public bool isLastDramaOverAWhile() => Clock.RealTime - _lastDramaOverTime > BetweenStories;

    void callback_agentEnd(Component in_agent)
    {
        _lastDramaOverTime = Clock.RealTime;
        int index = _listPureLogicAgent.FindLastIndex(running => running.obj == in_agent);
        if (index < 0) return;
        AgentObject ended = _listPureLogicAgent[index];
        // Out of the list first: whoever waits may start the next story, even the same one.
        _listPureLogicAgent.RemoveAt(index);
        Discard(ended.obj);
        ended.endAction?.Invoke(ended.obj);
    }

    /// <summary>
    /// It is still there until the frame is over: it must not go on, and the next story may be called the same.
    /// </summary>
    static void Discard(TreeAgent agent)
    {
        agent.IsOn = false;
        agent.Object.Name += "-";
        Objects.Destroy(agent.Object);
    }

    void callback_clearAllAgent(int in_id)
    {
        foreach (AgentObject running in _listPureLogicAgent)
        {
            Discard(running.obj);
            // It is gone only after this frame: a story in a hurry would come to its end until then, and leave the interface
            // hidden.
            running.obj.Object.Active = false;
        }
        _listPureLogicAgent.Clear();
    }

    void setBtLegalStaste(bool legal)
    {
        _isBehaviourLegal = legal;
        if (!legal) callback_clearAllAgent(0);
    }

    void callback_worldLoadBegin(int in_id)
    {
        setBtLegalStaste(false);
        Singleton<CityNPCManager>.Create();  // it must be there before the people of the new world
    }

    void callback_worldLoadEnd(int in_id, WorldSceneInitParam? in_param) => setBtLegalStaste(true);
}
