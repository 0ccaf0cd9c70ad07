namespace Kazro.Client.Presentation;

/// <summary>
/// A small sign that hangs over somebody in the world: it faces the camera and is away while a story wants it so.
/// </summary>
public abstract class BubbleSign : Component
{
    /// <summary>Nearer to the camera than this a sign shrinks, so that it never fills the picture.</summary>
    const float FullSizeFrom = 9, LeastSize = 0.1f;

    static readonly List<BubbleSign> _hanging = [];

    /// <summary>What stories hide.</summary>
    public SceneObject uiTrans_rotate;

    Vector3? _size;

    /// <summary>All that hang in the world now.</summary>
    public static IReadOnlyList<BubbleSign> Hanging => _hanging;

    protected override void OnEnabled() => _hanging.Add(this);
    protected override void OnDisabled() => _hanging.Remove(this);

    protected void FaceCamera()
    {
        if (SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is not { } camera) return;
        Transform.Rotation = Rotations.Look(camera.Transform.Forward, camera.Transform.Up);
        _size ??= Transform.LocalScale;
        Transform.LocalScale =
            _size.Value * Math.Clamp(Exact.Distance(camera.Transform.Position, Transform.Position) / FullSizeFrom, LeastSize, 1);
    }

    protected void HideForStories()
    {
        bool isSeen = DramaAgent.HideBubbleCount == 0;
        if (uiTrans_rotate.Active != isSeen) uiTrans_rotate.Active = isSeen;
    }
}

/// <summary>Its sprites fade in one after another and vanish together.</summary>
public sealed class BubbleAlpha : BubbleSign
{
    public Sprite[] uiArrJumpSprites = [];
    public float ui_AlphaSpeed = 0.5f;

    int _startIndex;
    float reducetime;

    protected override void OnCreated() => Init();

    void Init()
    {
        foreach (Sprite sprite in uiArrJumpSprites) sprite.Alpha = 0;
        reducetime = 0;
        _startIndex = 0;
    }

    protected override void Update()
    {
        if (_startIndex < uiArrJumpSprites.Length)
        {
            reducetime += Clock.Delta * ui_AlphaSpeed;
            uiArrJumpSprites[_startIndex].Alpha = Math.Clamp(reducetime, 0, 1);
        }
        else Init();
        if (reducetime >= 1)
        {
            reducetime = 0;
            _startIndex++;
        }
        FaceCamera();
        HideForStories();
    }
}

/// <summary>Its sprites hop up one after another; then they fade together, or settle back one after another.</summary>
public sealed class BubbleJump : BubbleSign
{
    public Sprite[] uiArrJumpSprites = [];
    public float ui_TransSpeed = 3, ui_AlphaSpeed = 2, addJumpValue = 0.1f;
    /// <summary>They settle back.</summary>
    public bool isPingPong;

    Vector3[] uiArrTranPos = [];
    int _startIndex, pingpong = 1;
    float addtime, reducetime;

    protected override void OnCreated() =>
        uiArrTranPos = Array.ConvertAll(uiArrJumpSprites, static sprite => sprite.Transform.LocalPosition);

    protected override void Update()
    {
        if (isPingPong) HopBackAndForth();
        else Hop();
        FaceCamera();
        HideForStories();
    }

    void Lift()
    {
        addtime += Clock.Delta * ui_TransSpeed * pingpong;
        Vector3 rest = uiArrTranPos[_startIndex];
        uiArrJumpSprites[_startIndex].Transform.LocalPosition = new Vector3(rest.X,
            rest.Y + addJumpValue * Math.Clamp(addtime, 0, 1), 0);
    }

    void Hop()
    {
        if (_startIndex < uiArrJumpSprites.Length)
        {
            Lift();
            if (addtime >= 1)
            {
                addtime = 0;
                _startIndex++;
            }
            return;
        }
        reducetime += Clock.Delta * ui_AlphaSpeed;
        bool isOver = reducetime >= 1;
        for (int i = 0; i < uiArrJumpSprites.Length; i++)
        {
            uiArrJumpSprites[i].Alpha = isOver ? 1 : 1 - reducetime;
            if (isOver) uiArrJumpSprites[i].Transform.LocalPosition = uiArrTranPos[i];
        }
        if (isOver)
        {
            addtime = 0;
            reducetime = 0;
            _startIndex = 0;
        }
    }

    void HopBackAndForth()
    {
        if (uiArrJumpSprites.Length == 0) return;
        if (_startIndex >= uiArrJumpSprites.Length)
        {
            pingpong = -1;
            addtime = 1;
            _startIndex = uiArrJumpSprites.Length - 1;
        }
        else if (_startIndex < 0)
        {
            pingpong = 1;
            addtime = 0;
            _startIndex = 0;
        }
        else
        {
            Lift();
            if (pingpong > 0 && addtime >= 1)
            {
                addtime = 0;
                _startIndex++;
            }
            else if (pingpong < 0 && addtime < 0)
            {
                addtime = 1;
                _startIndex--;
            }
        }
    }
}

/// <summary>Something of it turns.</summary>
public sealed class BubbleRotate : BubbleSign
{
    public SceneObject uiObj_Rotate;
    /// <summary>Degrees a frame.</summary>
    public float ui_TransSpeedZ = 3;
    /// <summary>It neither faces the camera nor hides.</summary>
    public bool IsOnlyRotate;

    protected override void Update()
    {
        uiObj_Rotate.Transform.LocalRotation *= Rotations.FromEuler(new Vector3(0, 0, ui_TransSpeedZ));
        if (IsOnlyRotate) return;
        FaceCamera();
        HideForStories();
    }
}

/// <summary>Only faces the camera.</summary>
public sealed class BubbleScale : BubbleSign
{
    protected override void Update() => FaceCamera();
}
