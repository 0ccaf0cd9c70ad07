namespace Kazro.Engine;

/// <summary>What panels and widgets share: an opacity that goes down the tree.</summary>
public abstract class Element : Component
{
    /// <summary>Opacity of this element, 0 to 1.</summary>
    public abstract float Alpha { get; set; }

    /// <summary>Opacity with that of all elements above it.</summary>
    public float CurrentAlpha
    {
        get
        {
            float alpha = Alpha;
            for (Transform? t = Transform.Parent; t is not null; t = t.Parent)
                if (t.Object.GetComponent<Element>() is { } above) return alpha * above.CurrentAlpha;
            return alpha;
        }
    }
}
