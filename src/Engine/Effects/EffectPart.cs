namespace Kazro.Engine;

/// <summary>
/// A moving part of an effect. It runs by itself in every frame until somebody steps it by hand. Below a panel of the
/// interface it is drawn right after that.
/// </summary>
public abstract class EffectPart : Renderer
{
    Transform? _parent;
    Panel? _panel;
    bool _isStepped, _isRewound;

    /// <summary>Place among the parts that are drawn after the same panel, 0 to 99.</summary>
    public int DrawnAs;

    private protected EffectPart() => BeforeDrawn += (_, camera) =>
    {
        BeginIfRewound();
        FaceTo(camera);
    };

    /// <summary>Something of it can still be seen, or will be.</summary>
    public abstract bool IsAlive { get; }

    /// <summary>
    /// From now on it is stepped by hand. It begins anew where it stands when it is next stepped or seen: its maker may still
    /// move it.
    /// </summary>
    public void Rewind() => _isStepped = _isRewound = true;

    /// <summary>Moves the part on by hand.</summary>
    public void Simulate(float seconds)
    {
        _isStepped = true;
        BeginIfRewound();
        if (seconds > 0 && IsAlive) Step(seconds);
    }

    void BeginIfRewound()
    {
        if (!_isRewound) return;
        _isRewound = false;
        Restart();
        Step(0);
    }

    private protected abstract void Restart();
    private protected abstract void Step(float seconds);
    /// <summary>Turns towards the camera that is about to draw it.</summary>
    private protected abstract void FaceTo(Camera camera);

    protected override void OnEnabled()
    {
        if (!_isStepped) Restart();
    }

    protected override void Update()
    {
        if (!_isStepped) Step(Clock.Delta);
    }

    protected override void LateUpdate()
    {
        BeginIfRewound();
        if (!ReferenceEquals(_parent, Transform.Parent))
        {
            _parent = Transform.Parent;
            _panel = GetComponentAbove<Panel>();
        }
        Order = _panel == null ? DrawnAs : _panel!.Order + 1 + DrawnAs;
    }
}
