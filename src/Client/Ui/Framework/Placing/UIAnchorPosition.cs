namespace Kazro.Client.Ui;

/// <summary>Places at the edges and in the middle of the screen.</summary>
public enum UIAnchorPosition
{
    TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight,
}
