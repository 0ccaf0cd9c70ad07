namespace Kazro.Client.Story;

/// <summary>Lets a person of the city say something now and then, as a tree tells.</summary>
public sealed class NpcBubble : DramaAgent
{
    const string Folder = "Prefab/SceneUI/";

    [Names("tree")] public string Behaviour = "";

    TreeStatus _status = TreeStatus.Running;
    SceneObject? _nowBubble;
    string _nowBubbleName = "";

    protected override bool IsInHurry => false;

    protected override void OnCreated()
    {
        _end = true;  // no story: there is nothing to put right after it
        if (Behaviour.Length > 0) SetTree(Behaviour);
    }

    protected override void Update()
    {
        if (_status == TreeStatus.Running) _status = RunTree();
    }

    public void ShowBubble(string name)
    {
        if (name.Length == 0 || name == _nowBubbleName) return;
        ClearBubble();
        if (HideBubbleCount > 0) return;  // it would flash up in the picture of a talk before it hides
        if (Singleton<AssetsManager>.Get().Load<SceneObject>(Folder + name) is not { } template) return;
        _nowBubble = Objects.Copy(template);
        _nowBubble.Transform.SetParent(Transform, keepWorld: false);
        _nowBubbleName = name;
    }

    public void ClearBubble()
    {
        if (_nowBubble != null) Objects.Destroy(_nowBubble!);
        _nowBubble = null;
        _nowBubbleName = "";
    }
}
