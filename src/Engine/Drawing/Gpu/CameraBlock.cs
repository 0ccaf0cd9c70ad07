/*
 * Gathers in one block of plain numbers what shaders need for a view: its matrices, the time, the
 * target's size, shadows, fog and a point looked at. The constructor works it all out from the
 * view and projection, and reads the clock, shadow map and atmosphere as they are at that moment,
 * so these must be up to date before it runs.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>What shaders know of the camera that draws; laid out as "_Camera" in their common text.</summary>
[StructLayout(LayoutKind.Sequential)]
struct CameraBlock
{
    /// <summary>
    /// The order of the fields is the layout: moving one without the shaders' text shifts those
    /// after it.
    /// </summary>
    public Matrix4x4 ViewProjection, FromScreen;
    public Vector4 Place, Forward, Time, TargetSize, FogColor, FogShape, SunPlace, SunGlow;
    public Matrix4x4 ShadowFrom;
    public Vector4 ShadowShape, LookedAt, LookedAtOnScreen;

    public CameraBlock(in Matrix4x4 view, in Matrix4x4 projection, RenderTexture target, Vector3? lookedAt)
    {
        ViewProjection = view * projection;
        Matrix4x4.Invert(view, out Matrix4x4 place);
        Vector3 right = new(place.M11, place.M12, place.M13);
        Vector3 up = new(place.M21, place.M22, place.M23);
        Vector3 forward = new(place.M31, place.M32, place.M33);
        // A perspective projection takes w from the depth through M34; a parallel one has 0 there.
        bool flat = projection.M34 == 0;
        FromScreen = default;
        if (!flat)
        {
            // Now x * right + y * up + forward is the way through a screen point from -1 to 1.
            // With M11 = 2, the right edge lies half a metre aside for each metre ahead.
            right /= projection.M11;
            up /= projection.M22;
            (FromScreen.M11, FromScreen.M12, FromScreen.M13) = (right.X, right.Y, right.Z);
            (FromScreen.M21, FromScreen.M22, FromScreen.M23) = (up.X, up.Y, up.Z);
        }
        (FromScreen.M31, FromScreen.M32, FromScreen.M33) = (forward.X, forward.Y, forward.Z);
        Place = new Vector4(place.Translation, flat ? 1 : 0);
        Forward = new Vector4(forward, 0);
        // Starts over each hour, as a float loses fine steps when it grows.
        Time = new Vector4((float)(Clock.GameTime % 3600), (float)(Clock.RealTime % 3600), 0, 0);
        TargetSize = new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height);
        ShadowFrom = ShadowMap.FromWorld;
        ShadowShape = new Vector4(ShadowMap.PixelSize * 2, 0, 0, 0);
        AtmosphereSettings air = Atmosphere.Now;
        bool fog = air.Fog != FogMode.Off && !flat;
        FogColor = new Vector4(air.FogColor.R, air.FogColor.G, air.FogColor.B, fog ? 1 : 0);
        // Keeps the divisions below from zero when the fog ends where it starts.
        float range = Math.Max(0.01f, air.FogEnd - air.FogStart);
        // In powers of two, which the device takes fastest.
        const float toPowerOfTwo = 1.442695f;
        // Linear fog from 10 to 60 gives 0.02 and -0.2: 0 at 10 metres, 1 at 60.
        FogShape = air.Fog switch
        {
            FogMode.Linear => new Vector4(1 / range, -air.FogStart / range, 0, 0),
            FogMode.Exponential => new Vector4(0, 0, air.FogDensity * toPowerOfTwo, 0),
            FogMode.ExponentialSquared => new Vector4(0, 0, 0, air.FogDensity * air.FogDensity * toPowerOfTwo),
            _ => default,
        };
        LookedAt = LookedAtOnScreen = default;
        if (lookedAt is not { } middle || flat) return;
        LookedAt = new Vector4(middle, 1);
        Vector4 seen = Vector4.Transform(LookedAt, ViewProjection);
        Vector2 at = (new Vector2(seen.X, seen.Y) / Math.Max(seen.W, 0.01f) + Vector2.One) / 2;
        // Pixels of a metre there.
        float metre = projection.M22 * target.Height / 2 / Math.Max(seen.W, 0.01f);
        // With M22 = 2, a height of 1000 and a depth of 10, a metre takes 100 pixels, so the last
        // number is 0.01.
        LookedAtOnScreen = new Vector4(at.X * target.Width, at.Y * target.Height, seen.W, 1 / metre);
    }
}
