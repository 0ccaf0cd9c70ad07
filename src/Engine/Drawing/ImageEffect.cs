namespace Kazro.Engine;

/// <summary>
/// Changes all that a camera's target holds when the camera is done. Sits on the camera's object; several run in component order.
/// </summary>
public abstract class ImageEffect : Component
{
    /// <summary>
    /// The material that draws the picture ("_MainTex") anew, or that is laid over it when its shader blends; none leaves
    /// the picture as it is.
    /// </summary>
    public abstract Material? Material { get; }

    /// <summary>
    /// Works on a picture that is there already, brought to the size of <paramref name="result"/>, with no camera drawing.
    /// </summary>
    public void Apply(Texture picture, RenderTexture result)
    {
        RenderTexture fitted = Painter.Borrow(result.Width, result.Height, result.Format);
        fitted.Fill(picture);
        if (!Draw(fitted, result)) result.Fill(fitted);
        Painter.Return(fitted);
    }

    /// <summary>Draws <paramref name="picture"/> changed into <paramref name="result"/>. False when it stays as it is.</summary>
    protected internal virtual bool Draw(RenderTexture picture, RenderTexture result)
    {
        if (Material == null) return false;
        result.Fill(picture, Material);
        return true;
    }
}
