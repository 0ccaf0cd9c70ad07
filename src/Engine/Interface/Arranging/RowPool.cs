namespace Kazro.Engine;

/// <summary>Keeps copies of a template that lists take and hand back. Parked ones are inactive below the pool's object.</summary>
public sealed class RowPool
{
    readonly List<SceneObject> _parked = [];
    readonly HashSet<SceneObject> _out = [];

    /// <param name="limit">The most copies there may be; below 0 for any number.</param>
    public RowPool(SceneObject template, Transform parkedUnder, int preload = 0, int limit = -1)
    {
        Template = template;
        ParkedUnder = parkedUnder;
        Limit = limit;
        for (int i = 0; i < preload && (limit < 0 || i < limit); i++) Park(Make());
    }

    public SceneObject Template { get; }
    public Transform ParkedUnder { get; }
    public int Limit { get; }

    /// <summary>An active copy under a parent, placed as the template is; none when the limit is reached.</summary>
    public SceneObject? Take(Transform parent)
    {
        SceneObject? row = null;
        while (row is null && _parked.Count > 0)
        {
            row = _parked[^1].OrNull();
            _parked.RemoveAt(_parked.Count - 1);
        }
        if (row is null)
        {
            _out.RemoveWhere(static o => o == null);
            if (Limit >= 0 && _out.Count >= Limit) return null;
            row = Make();
        }
        _out.Add(row);
        row.Transform.SetParent(parent, keepWorld: false);
        row.Transform.LocalPosition = Template.Transform.LocalPosition;
        row.Transform.LocalRotation = Template.Transform.LocalRotation;
        row.Transform.LocalScale = Template.Transform.LocalScale;
        row.Active = true;
        return row;
    }

    /// <summary>Parks a copy; false when it isn't one that this pool gave out.</summary>
    public bool Return(SceneObject row)
    {
        if (!_out.Remove(row) || row == null) return false;
        Park(row);
        return true;
    }

    /// <summary>This pool gave the object out, and it hasn't come back.</summary>
    public bool HasGivenOut(SceneObject row) => _out.Contains(row);

    SceneObject Make() => Objects.Copy(Template, ParkedUnder);

    void Park(SceneObject row)
    {
        row.Active = false;
        row.Transform.SetParent(ParkedUnder, keepWorld: false);
        _parked.Add(row);
    }
}
