namespace Kazro.Client.Ui;

/// <summary>Tells a tap on something from the drag that moves the list around it.</summary>
struct Tap
{
    const float DragDistance = 5;

    /// <summary>Real time of the press that may still become a tap.</summary>
    public double? Since { get; private set; }

    /// <summary>True for the release that ends a tap.</summary>
    public bool Press(bool pressed)
    {
        bool isTap = !pressed && Since is not null;
        Since = pressed ? Clock.RealTime : null;
        return isTap;
    }

    public void Drag(Vector2 delta)
    {
        if (MathF.Abs(delta.X) > DragDistance || MathF.Abs(delta.Y) > DragDistance) Since = null;
    }
}
