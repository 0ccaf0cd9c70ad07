using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>The frame buffer of a texture that cameras draw into.</summary>
sealed class GpuTarget : GpuObject
{
    readonly RenderTexture _texture;
    readonly uint _frame = Gpu.Gl.GenFramebuffer();
    // Only with several samples: cameras draw into these, and the texture gets the mean when somebody looks at it.
    readonly uint _samples, _mean;
    readonly uint _depth;
    /// <summary>The same picture without its depth: software drivers have a faster way for copies into such.</summary>
    readonly uint _flat;
    uint _attached;
    bool _isUnresolved;

    GpuTarget(RenderTexture texture)
    {
        _texture = texture;
        GL gl = Gpu.Gl;
        uint width = (uint)texture.Width;
        uint height = (uint)texture.Height;
        uint samples = texture.Samples > 1 && !Gpu.IsSoftware ? (uint)texture.Samples : 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        if (samples > 0)
        {
            _mean = gl.GenFramebuffer();
            _samples = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _samples);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples,
                GpuTexture.Layout(GpuTexture.FormatOf(texture)).Inner, width, height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                RenderbufferTarget.Renderbuffer, _samples);
        }
        if (texture.HasDepth && texture.Format != TextureFormat.Depth24)
        {
            _depth = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _depth);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples,
                InternalFormat.Depth24Stencil8, width, height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment,
                RenderbufferTarget.Renderbuffer, _depth);
        }
        if (_depth != 0 && _samples == 0) _flat = gl.GenFramebuffer();
        Bytes = 4L * texture.Width * texture.Height * ((_depth != 0 ? Math.Max(1, samples) : 0) + samples);
        Gpu.RestoreFrame();
    }

    public static GpuTarget Of(RenderTexture texture)
    {
        if (texture.Target is null || texture.Target.Context != Gpu.Context) texture.Target = new GpuTarget(texture);
        GpuTarget target = texture.Target;
        uint color = GpuTexture.Of(texture).Name;
        if (target._attached != color) target.Attach(color);
        return target;
    }

    /// <summary>What kind of target draws go to.</summary>
    public static (TextureFormat Format, bool HasDepth) Bound { get; private set; }

    public bool HasSamples => _samples != 0;

    /// <summary>Draws go here from now on.</summary>
    public void Bind()
    {
        Gpu.BindFrame(_frame, _texture.Width, _texture.Height);
        _isUnresolved = _samples != 0;
        Bound = (GpuTexture.FormatOf(_texture), _depth != 0);
    }

    /// <summary>For what covers the whole picture and asks for no depth.</summary>
    public void BindFlat()
    {
        if (_flat == 0) Bind();
        else Gpu.BindFrame(_flat, _texture.Width, _texture.Height);
        Bound = (GpuTexture.FormatOf(_texture), _flat == 0 && _depth != 0);
    }

    /// <summary>Brings the texture up to date with what was drawn.</summary>
    public void Resolve()
    {
        if (!_isUnresolved) return;
        _isUnresolved = false;
        Gpu.CopyFrame(_frame, _texture.Width, _texture.Height, _mean, _texture.Width, _texture.Height);
    }

    /// <summary>The frame buffer to read finished colours from.</summary>
    public uint ReadFrame
    {
        get
        {
            Resolve();
            return _samples != 0 ? _mean : _frame;
        }
    }

    void Attach(uint color)
    {
        GL gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _samples != 0 ? _mean : _frame);
        if (_texture.Format == TextureFormat.Depth24)
        {
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
                TextureTarget.Texture2D, color, 0);
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
        }
        else
        {
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D, color, 0);
            // It may be shown before anything is drawn into it.
            if (_attached == 0) gl.ClearBuffer(BufferKind.Color, 0, [0f, 0, 0, 0]);
        }
        if (_flat != 0)
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _flat);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D, color, 0);
        }
        GLEnum state = _attached != 0 ? GLEnum.FramebufferComplete : gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        _attached = color;
        // A texture may be shown for the first time since its picture changed while others are drawn into.
        Gpu.RestoreFrame();
        if (state != GLEnum.FramebufferComplete)
        {
            Log
                .Warning($"{_texture}: the device can't draw into {_texture.Width} x {_texture.Height} {_texture.Format}, "
                    + $"{_texture.Samples} samples ({state})");
        }
    }

    protected override void Free(GL gl)
    {
        Gpu.ForgetFrame();
        gl.DeleteFramebuffer(_frame);
        if (_depth != 0) gl.DeleteRenderbuffer(_depth);
        if (_flat != 0) gl.DeleteFramebuffer(_flat);
        if (_samples == 0) return;
        gl.DeleteRenderbuffer(_samples);
        gl.DeleteFramebuffer(_mean);
    }
}
