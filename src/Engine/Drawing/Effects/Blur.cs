namespace Kazro.Engine;

/// <summary>Blurs the whole picture, in steps of smaller size: wide blurs cost little.</summary>
public class Blur : ImageEffect
{
    static readonly ShaderParameter Distance = "_Distance";
    readonly Material _material = new("Screen/Blur");

    /// <summary>1 to 6; each step doubles the width.</summary>
    public int Steps = 3;

    public sealed override Material Material => _material;

    protected internal sealed override bool Draw(RenderTexture picture, RenderTexture result)
    {
        int steps = Math.Clamp(Steps, 1, 6);
        _material.SetFloat(Distance, 1);
        RenderTexture from = picture;
        for (int i = 0; i < steps; i++)
        {
            RenderTexture half = Painter.Borrow(Math.Max(1, from.Width / 2), Math.Max(1, from.Height / 2), picture.Format);
            half.Fill(from, _material);
            if (!ReferenceEquals(from, picture)) Painter.Return(from);
            from = half;
        }
        // Back up in as many steps: a single one would show the small picture's squares.
        _material.SetFloat(Distance, 0.5f);
        for (int i = steps - 1; i > 0; i--)
        {
            RenderTexture twice = Painter.Borrow(Math.Max(1, picture.Width >> i),
                Math.Max(1, picture.Height >> i), picture.Format);
            twice.Fill(from, _material);
            Painter.Return(from);
            from = twice;
        }
        result.Fill(from, _material);
        Painter.Return(from);
        return true;
    }
}
