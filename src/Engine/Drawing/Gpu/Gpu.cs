using System.Collections.Concurrent;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>The graphics device: its state as last set, so that nothing is set twice, and the end of what lives on it.</summary>
static unsafe class Gpu
{
    const int Units = 16;

    static readonly ConcurrentQueue<GpuObject> Dropped = new();
    static readonly uint[] BoundTextures = new uint[Units];
    static readonly TextureTarget[] BoundKinds = new TextureTarget[Units];
    static uint _program, _array, _frame;
    static int _unit, _width, _height;
    static RenderState _state;
    static bool _flipped;

    public static GL Gl { get; private set; } = null!;
    /// <summary>Grows with each context, so that what lived in an old one isn't used in the next.</summary>
    public static int Context { get; private set; }
    /// <summary>The processor does the drawing: what costs a graphics card little costs it much.</summary>
    public static bool IsSoftware { get; private set; }
    /// <summary>Calls to the device since the start; benchmarks read it.</summary>
    public static long Calls { get; set; }

    /// <summary>Takes up the platform's context when it is new. False without a picture.</summary>
    public static bool Ready()
    {
        GL? gl = GameLoop.Platform.Graphics;
        if (gl is null) return false;
        if (ReferenceEquals(gl, Gl)) return true;
        Gl = gl;
        Context++;
        // It may pose as a card, whose memory it still takes from the processor's.
        IsSoftware = SoftwareDevice.IsOne(GameLoop.Platform.Device.GraphicsDevice);
        if (SoftwareDevice.IsOne(gl.GetStringS(StringName.Renderer) ?? "")) SoftwareDevice.KeepMemory();
        ForgetState();
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        // What a mesh without that part shows: white, and facing up.
        gl.VertexAttrib4(GpuMesh.Color, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(GpuMesh.Normal, 0f, 1f, 0f, 0f);
        return true;
    }

    /// <summary>Sets everything anew: at the start, and after other code used the context.</summary>
    public static void ForgetState()
    {
        Array.Clear(BoundTextures);
        _program = _array = 0;
        _frame = uint.MaxValue;
        _unit = -1;
        _width = _height = -1;
        _state = new RenderState(Blend.Off, Cull.Back, true, true);
        _flipped = false;
        Gl.UseProgram(0);
        Gl.BindVertexArray(0);
        Gl.Disable(EnableCap.Blend);
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.DepthMask(true);
        Gl.Enable(EnableCap.CullFace);
        Gl.CullFace(TriangleFace.Back);
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Any thread; the object is freed on the main one.</summary>
    public static void Drop(GpuObject o) => Dropped.Enqueue(o);

    public static void FreeDropped()
    {
        while (Dropped.TryDequeue(out GpuObject? o)) o.End();
    }

    public static void UseProgram(uint program)
    {
        if (_program == program) return;
        _program = program;
        Gl.UseProgram(program);
        Calls++;
    }

    public static void BindArray(uint array)
    {
        if (_array == array) return;
        _array = array;
        Gl.BindVertexArray(array);
        Calls++;
    }

    public static void BindTexture(int unit, uint texture, TextureTarget kind = TextureTarget.Texture2D)
    {
        if (BoundTextures[unit] == texture && BoundKinds[unit] == kind) return;
        BoundTextures[unit] = texture;
        BoundKinds[unit] = kind;
        if (_unit != unit)
        {
            _unit = unit;
            Gl.ActiveTexture(TextureUnit.Texture0 + unit);
            Calls++;
        }
        Gl.BindTexture(kind, texture);
        Calls++;
    }

    /// <summary>Makes a texture the one that the next calls change.</summary>
    public static void EditTexture(uint texture)
    {
        BindTexture(Units - 1, texture);
        if (_unit == Units - 1) return;
        _unit = Units - 1;
        Gl.ActiveTexture(TextureUnit.Texture0 + _unit);
        Calls++;
    }

    /// <summary>A deleted name may be given out again: what is bound under it must not count as the new object.</summary>
    public static void ForgetTexture(uint texture)
    {
        for (int i = 0; i < Units; i++) if (BoundTextures[i] == texture) BoundTextures[i] = uint.MaxValue;
    }

    public static void ForgetArray(uint array) { if (_array == array) _array = uint.MaxValue; }
    public static void ForgetProgram(uint program) { if (_program == program) _program = uint.MaxValue; }
    public static void ForgetFrame() => _frame = uint.MaxValue;
    /// <summary>Back to the frame buffer that draws go to, after another was worked on.</summary>
    public static void RestoreFrame() => Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame == uint.MaxValue ? 0 : _frame);

    /// <summary>Draws go to this frame buffer, over all of it.</summary>
    public static void BindFrame(uint frame, int width, int height)
    {
        if (_frame != frame)
        {
            _frame = frame;
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
            Calls++;
        }
        if (_width == width && _height == height) return;
        (_width, _height) = (width, height);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        Calls++;
    }

    /// <summary>Copies the colours of one frame buffer to another of any size, whatever is bound.</summary>
    public static void CopyFrame(uint from, int fromWidth, int fromHeight, uint to, int toWidth, int toHeight)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        bool same = fromWidth == toWidth && fromHeight == toHeight;
        Gl.BlitFramebuffer(0, 0, fromWidth, fromHeight, 0, 0, toWidth, toHeight, ClearBufferMask.ColorBufferBit,
            same ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        RestoreFrame();
        Calls += 4;
    }

    /// <summary>
    /// Limits drawing to where a box (from the world to 0 to 1 each way) lies on the target. False when it can't be seen.
    /// </summary>
    public static bool BeginPart(in Matrix4x4 fromWorld, in Matrix4x4 toClip, int width, int height)
    {
        if (!Matrix4x4.Invert(fromWorld, out Matrix4x4 box)) return false;
        Matrix4x4 m = box * toClip;
        Vector2 low = new(1), high = new(-1);
        for (int corner = 0; corner < 8; corner++)
        {
            Vector4 at = Vector4.Transform(new Vector3(corner & 1, corner >> 1 & 1, corner >> 2), m);
            // A corner behind the camera could lie anywhere.
            if (at.W <= 0.01f) { (low, high) = (new Vector2(-1), new Vector2(1)); break; }
            var seen = new Vector2(at.X / at.W, at.Y / at.W);
            (low, high) = (Vector2.Min(low, seen), Vector2.Max(high, seen));
        }
        Vector2 size = new(width, height), from = Vector2.Clamp((low * 0.5f + new Vector2(0.5f)) * size, Vector2.Zero, size),
            to = Vector2.Clamp((high * 0.5f + new Vector2(0.5f)) * size, Vector2.Zero, size);
        if (to.X <= from.X || to.Y <= from.Y) return false;
        Gl.Enable(EnableCap.ScissorTest);
        Gl.Scissor((int)from.X, (int)from.Y, (uint)(to.X - from.X) + 2, (uint)(to.Y - from.Y) + 2);
        Calls += 2;
        return true;
    }

    public static void EndPart()
    {
        Gl.Disable(EnableCap.ScissorTest);
        Calls++;
    }

    /// <param name="flipped">Turned faces count as front faces: for mirrored views and mirrored objects.</param>
    public static void SetState(RenderState state, bool flipped)
    {
        if (_flipped != flipped)
        {
            _flipped = flipped;
            Gl.FrontFace(flipped ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
            Calls++;
        }
        if (_state == state) return;
        if (_state.Blend != state.Blend) SetBlend(state.Blend);
        if (_state.Cull != state.Cull) SetCull(state.Cull);
        bool usesDepth = state.TestsDepth || state.WritesDepth;
        if (_state.TestsDepth || _state.WritesDepth ? !usesDepth : usesDepth)
        {
            if (usesDepth) Gl.Enable(EnableCap.DepthTest);
            else Gl.Disable(EnableCap.DepthTest);
            Calls++;
        }
        if (_state.TestsDepth != state.TestsDepth || _state.IsBehind != state.IsBehind)
        {
            // "Always" in place of no test: without the test nothing is written either.
            if (!state.TestsDepth) Gl.DepthFunc(DepthFunction.Always);
            else Gl.DepthFunc(state.IsBehind ? DepthFunction.Greater : DepthFunction.Lequal);
            Calls++;
        }
        if (_state.WritesDepth != state.WritesDepth)
        {
            Gl.DepthMask(state.WritesDepth);
            Calls++;
        }
        _state = state;
    }

    static void SetBlend(Blend blend)
    {
        if (blend == Blend.Off)
        {
            Gl.Disable(EnableCap.Blend);
            Calls++;
            return;
        }
        if (_state.Blend == Blend.Off) { Gl.Enable(EnableCap.Blend); Calls++; }
        (BlendingFactor from, BlendingFactor to) = blend switch
        {
            Blend.Add => (BlendingFactor.SrcAlpha, BlendingFactor.One),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.Zero),
            Blend.Premultiplied => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
        };
        // Alpha gathers coverage, so that pictures drawn into a clear target can be put over others.
        bool covers = blend is Blend.Alpha or Blend.Premultiplied;
        Gl.BlendFuncSeparate(from, to, covers ? BlendingFactor.One : BlendingFactor.Zero,
            covers ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One);
        Calls++;
    }

    static void SetCull(Cull cull)
    {
        if (cull == Cull.Off) Gl.Disable(EnableCap.CullFace);
        else
        {
            if (_state.Cull == Cull.Off) Gl.Enable(EnableCap.CullFace);
            Gl.CullFace(cull == Cull.Front ? TriangleFace.Front : TriangleFace.Back);
        }
        Calls += 2;
    }
}
