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
            float alpha = 1;
            for (Transform? t = Transform; t is not null; t = t.Parent)
                foreach (Component component in t.Object.Components)
                    if (component is Element element) alpha *= element.Alpha;
            return alpha;
        }
    }
}
