/*
 * Holds the screen texture, a pool of spare textures and the draw that covers a whole target. Copy
 * binds its target and leaves the rest to Cover, which picks pack and program, sets the state and
 * ends in DrawCover. Borrowed textures leave the pool until Return puts them back, and FreeIdle
 * kills those that lie there too long. ShowOnWindow copies the screen texture to the window.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>Draws over whole targets, and brings the finished picture to the window.</summary>
static unsafe class Painter
{
    const int IdleFrames = 120;

    static readonly List<(RenderTexture Texture, int LastUsed)> Spare = [];
    static RenderTexture? _screen;
    static Material? _copy;
    static uint _nothing;
    static int _context;

    /// <summary>Where cameras without a target draw.</summary>
    public static RenderTexture Screen
    {
        get
        {
            Vector2 size = GameLoop.Platform.ScreenSize;
            // At least 1 by 1, even where the window reports a size of zero.
            int width = Math.Max(1, (int)size.X), height = Math.Max(1, (int)size.Y);
            if (_screen != null && _screen!.Width == width && _screen.Height == height) return _screen;
            _screen.OrNull()?.Kill();
            return _screen = new RenderTexture(width, height) { Name = "Screen" };
        }
    }

    /// <summary>A texture for a moment's work: give it back with <see cref="Return"/>.</summary>
    public static RenderTexture Borrow(int width, int height, TextureFormat format)
    {
        // Size and format must match exactly. A texture from the pool still holds its last user's
        // picture, and a new one has no depth.
        for (int i = 0; i < Spare.Count; i++)
        {
            RenderTexture known = Spare[i].Texture;
            if (known.Width != width || known.Height != height || known.Format != format) continue;
            Spare.RemoveAt(i);
            return known;
        }
        return new RenderTexture(width, height, format, depth: false) { Name = "Borrowed" };
    }

    public static void Return(RenderTexture texture) => Spare.Add((texture, Clock.Frame));

    public static void FreeIdle()
    {
        // Runs backwards because RemoveAt moves the later entries down.
        for (int i = Spare.Count - 1; i >= 0; i--)
        {
            // Returned in frame 100, a texture stays through frame 219 and goes in 220. One
            // stamped later than the present frame, as after the clock starts again, goes at once.
            if (Clock.Frame - Spare[i].LastUsed < IdleFrames && Clock.Frame >= Spare[i].LastUsed) continue;
            Spare[i].Texture.Kill();
            Spare.RemoveAt(i);
        }
    }

    public static void Copy(Texture from, RenderTexture to, Material? material)
    {
        material = material.OrNull() ?? (_copy ??= new Material("Screen/Copy"));
        // Cover draws into whatever is bound, so the target comes first.
        GpuTarget.Of(to).BindFlat();
        Cover(material, from);
    }

    /// <summary>Draws a material over all of the bound target.</summary>
    public static void Cover(Material material, Texture? main = null)
    {
        MaterialPack pack = material.PackFor(material.Shader);
        GpuProgram program = material.Shader.Program(pack.Switches);
        if (program.IsError)
        {
            // Without its shader an effect does nothing; the log names it.
            material = _copy ??= new Material("Screen/Copy");
            // With no picture to pass on, the target stays as it was.
            if (main is null) return;
            pack = material.PackFor(material.Shader);
            program = material.Shader.Program(0);
        }
        // Comes after the choice of pack, so that the plain copy gets the picture too, and before
        // Show hands the pack over.
        if (main is not null) pack.ShowMain(main);
        program.Show(pack);
        Gpu.SetState(pack.State, false);
        if (FrameTimes.IsOn) DrawWays.Note(material.Shader, pack.Switches, pack, -1);
        double began = FrameTimes.BeginPart();
        DrawCover();
        FrameTimes.EndPart(began, "cover", material.Shader);
    }

    /// <summary>Two triangles that the shader itself spreads over the target.</summary>
    public static void DrawCover()
    {
        // Vertex arrays belong to one context, so a new context needs a new one.
        if (_context != Gpu.Context)
        {
            _context = Gpu.Context;
            _nothing = Gpu.Gl.GenVertexArray();
        }
        // Core OpenGL wants a vertex array bound even where the shader reads nothing from it.
        Gpu.BindArray(_nothing);
        Gpu.Gl.DrawArrays(PrimitiveType.Triangles, 0, 6);
        Gpu.Calls++;
    }

    public static byte[] Read(RenderTexture texture)
    {
        // Four bytes a pixel whatever the texture's format: 640 by 360 takes 921600. Rows of that
        // kind need no padding under OpenGL's usual alignment of 4.
        byte[] pixels = new byte[texture.Width * texture.Height * 4];
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, GpuTarget.Of(texture).ReadFrame);
        fixed (byte* first = pixels)
            Gpu.Gl.ReadPixels(0, 0, (uint)texture.Width, (uint)texture.Height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        Gpu.ForgetFrame();
        return pixels;
    }

    /// <summary>As it was drawn last, whatever size the window has by now.</summary>
    public static void ShowOnWindow()
    {
        // Takes the field, not Screen: after a change of window size the property would kill the
        // drawn picture and return a new texture.
        if (!Gpu.Ready() || _screen.OrNull() is not { } screen) return;
        Gpu.CopyFrame(GpuTarget.Of(screen).ReadFrame, screen.Width, screen.Height, 0, screen.Width, screen.Height);
    }
}
