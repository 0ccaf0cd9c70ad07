using System.Numerics;

namespace Kazro.Engine;

/// <summary>Shows players with keys or a pad where they are: a frame that glides from one thing to the next.</summary>
sealed class SelectionFrame : Component
{
    const float Margin = 8, Speed = 22;

    Sprite _sprite = null!;
    Panel _panel = null!;

    /// <summary>Made when it is first needed; none without an interface.</summary>
    public static SelectionFrame? Make()
    {
        if (InterfaceRoot.Current is not { } root) return null;
        var o = new SceneObject("SelectionFrame", root.Transform) { Active = false };
        var frame = new SelectionFrame();
        o.Add(frame);
        return frame;
    }

    protected override void OnCreated()
    {
        _panel = Object.AddComponent<Panel>();
        _panel.IsInFront = true;
        _sprite = Object.AddComponent<Sprite>();
        _sprite.SpriteName = "selection";
        _sprite.Size = default;
    }

    /// <summary>Follows the selected object, or hides.</summary>
    public void Follow(SceneObject? target, float seconds)
    {
        if (target?.GetComponent<HitBox>() is not { IsRunning: true } box
            || target.GetComponentAbove<ScrollView>() is { } list && !list.Shows(box))
        {
            Object.Active = false;
            return;
        }
        bool appears = !Object.Active;
        // Each world may bring an interface of its own.
        if (InterfaceRoot.Current is { } root && !ReferenceEquals(Transform.Parent, root.Transform))
            Transform.SetParent(root.Transform);
        Object.Active = true;
        Object.Layer = target.Layer;
        Transform parent = Transform.Parent!;
        Rect rect = box.LocalRect;
        Vector3 place = parent.ToLocalPoint(target.Transform.ToWorldPoint(new Vector3(rect.Center, 0)));
        Vector3 scale = target.Transform.WorldScale / parent.WorldScale;
        Vector2 size = rect.Size * new Vector2(scale.X, scale.Y) + new Vector2(Margin * 2);
        float part = appears ? 1 : 1 - MathF.Exp(-Speed * seconds);
        Transform.LocalPosition = Vector3.Lerp(Transform.LocalPosition, place, part);
        _sprite.Size = Vector2.Lerp(_sprite.Size, size, part);
        // Faint as long as a press does nothing.
        _sprite.Alpha = Interface.IsDeaf ? 0.25f : 0.9f + 0.1f * MathF.Sin((float)Clock.RealTime * 5);
    }
}
