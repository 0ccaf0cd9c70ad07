/*
 * Takes the bright parts of a camera's picture into a chain of ever smaller borrowed pictures and
 * adds each back onto the next larger one. The gathered glow then goes straight onto the picture,
 * or to a finishing pass that writes the result. Draw keeps the borrowed pictures in _steps while
 * it works and hands them back before it leaves.
 */
namespace Kazro.Engine;

/// <summary>The last touch to a world's picture: glow and smooth edges, as its profile says.</summary>
public sealed class PostProcessing : ImageEffect
{
    static readonly ShaderParameter Distance = "_Distance", Threshold = "_Threshold", Glow = "_Glow", Bloom = "_Bloom";

    readonly Material _finish = new("Screen/Finish"), _bright = new("Screen/Bright"), _smaller = new("Screen/Blur"),
        _larger = new("Screen/Add");
    readonly RenderTexture[] _steps = new RenderTexture[4];

    public PostProcessingProfile? Profile = new();

    public override Material Material => _finish;

    /// <summary>
    /// False leaves the result unwritten, though the picture itself may have gained its glow by
    /// then.
    /// </summary>
    protected internal override bool Draw(RenderTexture picture, RenderTexture result)
    {
        if (Profile.OrNull() is not { } profile || profile.Glow <= 0 && !profile.SmoothsEdges) return false;
        int steps = profile.Glow > 0 ? Math.Clamp(Quality.BloomSteps, 1, _steps.Length) : 0;
        _bright.SetFloat(Threshold, profile.GlowThreshold);
        _bright.SetFloat(Distance, 1);
        _bright.SetFloat(Glow, profile.Glow);
        _larger.SetFloat(Distance, 0.5f);
        for (int i = 0; i < steps; i++)
        {
            // A 4th, 8th, 16th and 32nd of each side: 1920 x 1080 gives 480 x 270, then 240 x 135.
            int size = 4 << i;
            _steps[i] = Painter.Borrow(Math.Max(1, picture.Width / size), Math.Max(1, picture.Height / size), picture.Format);
            _steps[i].Fill(i == 0 ? picture : _steps[i - 1], i == 0 ? _bright : _smaller);
        }
        // From the smallest up, so that each step already holds the wider glow when it is added to
        // the next.
        for (int i = steps - 2; i >= 0; i--) _steps[i].Fill(_steps[i + 1], _larger);
        // Without smoothing the glow is above 0 here, so _steps[0] is there.
        if (!profile.SmoothsEdges)
        {
            // Light alone needs no new picture.
            picture.Fill(_steps[0], _larger);
            Return(steps);
            return false;
        }
        _finish.SetTexture(Bloom, steps > 0 ? _steps[0] : null);
        _finish.SetKeyword("SMOOTH", profile.SmoothsEdges);
        // Only such a picture holds what is brighter than white.
        _finish.SetKeyword("SOFT", GpuTexture.FormatOf(picture) == TextureFormat.Rgb11F);
        result.Fill(picture, _finish);
        Return(steps);
        return true;
    }

    void Return(int steps)
    {
        for (int i = 0; i < steps; i++) Painter.Return(_steps[i]);
    }
}
