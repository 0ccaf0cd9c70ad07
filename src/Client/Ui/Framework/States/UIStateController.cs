namespace Kazro.Client.Ui;

/// <summary>
/// Switches a part of a screen between named looks. A look says what is shown and where; whatever any look mentions but
/// the present one doesn't is hidden.
/// </summary>
public sealed class UIStateController : Component
{
    /// <summary>A named look.</summary>
    [Authored]
    public sealed class State
    {
        public string name = "";
        public List<StateNode> nodes = [];
        public List<StateTransform> transforms = [];
        public List<StatePanel> panels = [];
        public List<StateBoxCollider> colliders = [];

        internal IEnumerable<IState> All => [.. nodes, .. transforms, .. panels, .. colliders];
    }

    /// <summary>How one component stands in a look.</summary>
    [Authored]
    public abstract class IState
    {
        /// <summary>Its object is shown.</summary>
        public bool enable;

        public abstract EngineObject? GetComponent();
        /// <summary>Applies what is recorded.</summary>
        public abstract EngineObject? CopyDataToCom();
        /// <summary>Records how the component stands now.</summary>
        public abstract EngineObject? CopyComToData();
        /// <summary>Hides the component's object.</summary>
        public abstract EngineObject? DefauleHide();

        private protected static void Show(SceneObject o, bool show) => o.Active = show;
    }

    public List<State> states = [];
    [NotAuthored] public int index;
    [NotAuthored] public List<IState> defaults = [];

    HashSet<EngineObject>? m_DefaultHash;

    public State? state => index < states.Count ? states[index] : null;
    public string currentStateName => index >= 0 && index < states.Count ? states[index].name : "";
    public bool HasState(string name) => states.Exists(state => state.name == name);

    public void SetState(string name)
    {
        if (m_DefaultHash is null) CollectDefaults();
        int found = states.FindIndex(state => state.name == name);
        if (found < 0)
        {
            Debug.LogError("不存在的状态" + name);
            return;
        }
        index = found;
        HashSet<EngineObject> mentioned = [];
        foreach (IState entry in states[found].All)
            if (entry.CopyDataToCom() is { } component) mentioned.Add(component);
        foreach (IState entry in defaults)
            if (entry.GetComponent() is { } component && !mentioned.Contains(component)) entry.DefauleHide();
    }

    void CollectDefaults()
    {
        m_DefaultHash = [];
        defaults.Clear();
        foreach (State state in states)
            foreach (IState entry in state.All)
                if (entry.GetComponent() is { } component && m_DefaultHash.Add(component)) defaults.Add(entry);
    }
}
