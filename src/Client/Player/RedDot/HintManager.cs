namespace Kazro.Client.Players;

/// <summary>
/// The tree of red dots: what waits for the player, by paths such as "menu/mail". However often its state is asked for in a
/// frame, it is found out once, before the frame is drawn.
/// </summary>
public sealed class HintManager : IDisposable
{
    readonly Dictionary<string, HintObject> _hintPool = [];
    readonly List<HintObject> _roots = [];
    readonly HintStep _step;

    public HintManager()
    {
        Signals.Subscribe<Signal_Player__HintInstigateAll>(Callback_HintInstigateAll);
        Signals.Subscribe<Signal_Player__HintInstigate>(Callback_HintInstigate);
        Signals.Subscribe<Signal_Gacha__freeRecover>(Callback_HintInstigateAll);
        var obj = new SceneObject("RedDots");
        Scenes.KeepThroughLoads(obj);
        _step = obj.AddComponent<HintStep>();
        _step.IsOn = false;
        _step.Work = InstigateRoots;
    }

    /// <summary>The node at a path, made when there is none; none when there is one of another kind.</summary>
    public T? RegisterObject<T>(string path) where T : HintObject, new()
    {
        if (!_hintPool.ContainsKey(path))
        {
            var node = new T { Path = path };
            _hintPool.Add(path, node);
            BuildTreeNode(path, node);
            if (node.Parent is null) _roots.Add(node);
        }
        return GetObject<T>(path);
    }

    public T? GetObject<T>(string path) where T : HintObject => _hintPool.GetValueOrDefault(path) as T;

    public void Dispose()
    {
        Signals.Unsubscribe<Signal_Player__HintInstigateAll>(Callback_HintInstigateAll);
        Signals.Unsubscribe<Signal_Player__HintInstigate>(Callback_HintInstigate);
        Signals.Unsubscribe<Signal_Gacha__freeRecover>(Callback_HintInstigateAll);
        HintObject_Role__Buddy.IterBuddy = null;
        Objects.Destroy(_step.OrNull()?.Object);
    }

    /// <summary>Hangs a new node below that of the path before the last "/", which is made when missing.</summary>
    void BuildTreeNode(string path, HintObject ho)
    {
        int end = path.LastIndexOf('/');
        if (end < 0 || RegisterObject<HintObjectTrunk>(path[..end]) is not { } parent) return;
        parent.AddChild(ho);
        ho.Parent = parent;
    }

    void Callback_HintInstigateAll()
    {
        if (GLMisc.IsNowAtCity() && _step != null) _step.IsOn = true;
    }

    void Callback_HintInstigate(string path) => GetObject<HintObject>(path)?.Instigate();

    void InstigateRoots()
    {
        using (BagSurvey.Keep())
            foreach (HintObject root in _roots) root.Instigate();
    }

    /// <summary>Runs the work once, after everything else in the frame that may ask for it.</summary>
    sealed class HintStep : Component
    {
        public Action? Work;

        protected override void LateUpdate()
        {
            IsOn = false;  // first: the work may ask for the next one
            Work?.Invoke();
        }
    }
}
