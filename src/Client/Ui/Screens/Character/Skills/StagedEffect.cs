namespace Kazro.Client.Ui;

/// <summary>An effect or bullet on the skills' stage, which moves it as a fighter would.</summary>
sealed class StagedEffect(CommonEffect effect, Transform point)
{
    static readonly Vector3 HalfBody = new(0.4f, 0.9f, 0.4f);

    readonly int _use = effect.Use;
    readonly List<Collider> _reach = [.. effect.Object.GetComponentsBelow<Collider>(inactiveToo: true)];
    bool _follows, _turns, _hasHit;
    float _speed;

    public CommonEffect Effect => effect;
    public string Alias { get; private set; } = "";
    public bool EndsWithAction { get; private set; }
    public bool Lives => effect != null && effect.InUse(_use) && effect.TimeLeft > 0;

    public void Bind(string alias, bool follows, bool turns, EnumEffectEndCondition end, float speed)
    {
        Alias = alias;
        _follows = follows;
        _turns = turns;
        EndsWithAction = end == EnumEffectEndCondition.AttackStatus;
        _speed = speed;
    }

    public void Move(float seconds)
    {
        effect.Body.Position = _follows ? point.Position : effect.Body.Position + effect.Body.Forward * (_speed * seconds);
        if (_follows && _turns) effect.Body.Rotation = point.Rotation;
    }

    /// <summary>True once: when it first touches somebody who stands there.</summary>
    public bool Reaches(Vector3 feet)
    {
        Vector3 middle = feet + Vector3.UnitY * HalfBody.Y;
        var body = new Bounds(middle - HalfBody, middle + HalfBody);
        return !_hasHit && (_hasHit = _reach.Exists(part => part.Object.IsActiveInTree && part.WorldBounds.Intersects(body)));
    }
}
