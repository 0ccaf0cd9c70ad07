/*
 * Renders one camera from start to end: Run works out the view, gathers what the frustum meets,
 * raises the notices and then draws, if there is anything to draw on and the cameras don't only
 * look. Collect turns renderers into Draw values that wait in _opaque or _transparent. DrawAll
 * hands them to DrawCalls in a fixed order, with inserted draws, projections, the sky and image
 * effects in between. The camera, the target and the lists hold for one Run, and Forget empties
 * them. CameraQueue keeps a pass for each depth of nesting, so a handler that renders another
 * camera doesn't overwrite them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>
/// One camera's drawing: what it sees, sorted, and the calls that draw it. Kept and used again; a camera rendered while
/// another draws gets a pass of its own.
/// </summary>
sealed unsafe class CameraPass
{
    /// <summary>Materials up to this queue are opaque: drawn from near to far, with as few changes of state as can be.</summary>
    const int LastOpaque = 2500;
    /// <summary>
    /// Metres that part the opaque draws into a near and a far belt, the highest part of the sort
    /// key after the queue.
    /// </summary>
    const float NearBelt = 16;
    /// <summary>
    /// What is fewer pixels high isn't drawn a second time by its shader's next one: nobody sees an outline there.
    /// </summary>
    const float LeastOutlined = 60;
    /// <summary>Metres up to which that is done where drawing must cost little. Outlines thin out towards there.</summary>
    const float FarthestSimple = 10;
    /// <summary>
    /// Pixels that a detail must have to be drawn; where the processor draws, it must be worth it, most of all on small figures:
    /// they bend.
    /// </summary>
    const float LeastDetail = 0.7f, SoftwareLeastDetail = 4, SoftwareLeastSmallDetail = 5, SmallFigure = 120;
    /// <summary>
    /// Goes to FormOf in the mesh's own units, not in pixels like the limits above, so it doesn't
    /// depend on the distance.
    /// </summary>
    const float MirroredDetail = 0.04f;

    static readonly Comparison<Draw> ByTurn = Draw.Compare;
    /// <summary>
    /// Shared by all passes and refilled by each camera before it draws. The name is valid only in
    /// the context that _context notes.
    /// </summary>
    static uint _cameraBuffer;
    static int _context;

    readonly List<Draw> _opaque = [], _transparent = [], _inserted = [];
    readonly List<Renderer> _notices = [];
    readonly List<ImageEffect> _effects = [];
    readonly LightSets _lights = new();
    readonly DrawCalls _calls;
    Camera _camera = null!;
    RenderTexture _target = null!;
    Frustum _frustum;
    Vector3 _eye, _forward;
    float _pixelsPerMetre;
    Light? _sun;

    /// <summary>
    /// Both must use the same LightSets: Make stores a set's number in each draw, and DrawCalls
    /// looks that number up again.
    /// </summary>
    public CameraPass() => _calls = new DrawCalls(_lights);

    public void Run(Camera camera)
    {
        _camera = camera;
        Matrix4x4 view = camera.View, projection = camera.Projection;
        _frustum = Frustum.Of(view * projection);
        Matrix4x4.Invert(view, out Matrix4x4 place);
        // The inverted view is the camera's place in the world: its translation is the eye, its
        // third row the axis along which orthographic distances are measured.
        _eye = place.Translation;
        _forward = new Vector3(place.M31, place.M32, place.M33);
        // Height in pixels of one metre, seen from one metre away. With a target 1080 high and M22
        // at 1.73 it is 540 * 1.73, about 934; two metres seen from ten away are then about 187
        // pixels high.
        _pixelsPerMetre = camera.TargetSize.Y / 2 * MathF.Abs(projection.M22);
        _lights.Begin();
        _sun = _lights.Sun(camera.LayerMask);
        bool draws = Gpu.Ready() && !CameraQueue.OnlyLooks;
        // Only perspective cameras get here, as M34 is 0 in an orthographic projection. Once the
        // shadow map is fitted, Repeat may still decide that the last picture stays; then things
        // are collected and notices raised, but nothing is drawn.
        if (draws && _sun is { CastsShadow: true } && !camera.DrawsShadows && projection.M34 != 0
            && ShadowMap.FitTo(camera, _sun))
        {
            draws = !CameraQueue.Repeat(camera);
        }
        try
        {
            Collect();
            RaiseNotices();
            if (draws) DrawAll(view, projection);
        }
        finally { Forget(); }
    }

    void Collect()
    {
        TypeIndex renderers = TypeIndex.For<Renderer>.Index;
        if (_camera.LayerMask == 0) return;
        // The index lives outside the try: after a failure the catch steps past the renderer that
        // threw, and the outer loop goes on with the next.
        int i = 0;
        while (i < renderers.Count)
        {
            // One guard for all: a renderer that fails leaves out only itself.
            try
            {
                for (; i < renderers.Count; i++)
                    if (renderers[i] is Renderer { IsRunning: true } renderer) Collect(renderer);
            }
            catch (Exception e) { renderers[i++]?.LogFailure("drawing", e); }
        }
    }

    void Collect(Renderer renderer)
    {
        // A shadow camera leaves out renderers that cast none, any other camera those that are
        // there only for their shadow.
        if ((_camera.LayerMask & 1 << renderer.Object.Layer) == 0
            || renderer.CastsShadow == (_camera.DrawsShadows ? ShadowMode.Off : ShadowMode.Only))
        {
            return;
        }
        if (renderer.CurrentMesh is null) return;
        Bounds bounds = renderer.WorldBounds;
        if (!_frustum.Meets(bounds)) return;
        float distance = _camera.IsOrthographic
            ? Vector3.Dot(bounds.Center - _eye, _forward)
            : Vector3.Distance(bounds.Center, _eye);
        // Orthographic size doesn't change with distance. In perspective the distance counts as at
        // least 0.1, so an eye at the very centre of the bounds doesn't divide by zero.
        float pixels = bounds.Size.Y * _pixelsPerMetre / (_camera.IsOrthographic ? 1 : Math.Max(distance, 0.1f));
        if (renderer.MeshAt(_camera.KeepsDetail ? float.MaxValue : pixels) is not { } mesh) return;
        // Being rendered into a shadow map doesn't count as being seen, so neither the frame
        // number nor the notice is set there.
        if (!_camera.DrawsShadows)
        {
            renderer.SeenInFrame = Clock.Frame;
            if (renderer.WantsBeforeDrawn) _notices.Add(renderer);
        }
        else if (!ShadowMap.IsStill(renderer)) return;
        for (int i = 0; i < renderer.Materials.Count; i++)
        {
            Material material = renderer.Materials[i];
            if (material == null || _camera.DrawsShadows && material.RenderQueue > LastOpaque) continue;
            // A mesh without pieces goes in whole, one part for each material; one with pieces is
            // tested and refined piece by piece.
            if (mesh.Pieces.Length == 0) Add(renderer, mesh, Part(mesh, i), material, bounds, distance, pixels);
            else AddPieces(renderer, mesh, material, bounds, distance, pixels);
        }
    }

    /// <summary>A material beyond the last part of a mesh draws that part again.</summary>
    static SubMesh Part(Mesh mesh, int material) =>
        mesh.SubMeshes.Count == 0
            ? new SubMesh(0, mesh.IndexCount < 0 ? mesh.Indices.Length : mesh.IndexCount)
            : mesh.SubMeshes[Math.Min(material, mesh.SubMeshes.Count - 1)];

    /// <summary>Only the pieces in view, each as finely as one can see.</summary>
    void AddPieces(Renderer renderer, Mesh mesh, Material material, Bounds bounds, float distance, float pixels)
    {
        ref readonly Matrix4x4 place = ref renderer.Transform.World;
        float detail = LeastDetail;
        if (Gpu.IsSoftware)
            detail = mesh.BoneWeights is null || pixels > SmallFigure ? SoftwareLeastDetail : SoftwareLeastSmallDetail;
        // Turns pixels into a length in the mesh's own units at one metre, taking in the scale
        // along its Y axis. With 934 pixels a metre, scale 1 and a limit of 0.7 that is about
        // 0.00075; for a piece 20 metres away it grows to 0.015.
        detail /= _pixelsPerMetre * new Vector3(place.M21, place.M22, place.M23).Length();
        foreach (ref readonly MeshPiece piece in mesh.Pieces.AsSpan())
        {
            // A single piece keeps the renderer's bounds, which Collect has already tested.
            if (mesh.Pieces.Length > 1)
            {
                bounds = piece.Bounds.Transformed(place);
                if (!_frustum.Meets(bounds)) continue;
                distance = _camera.IsOrthographic
                    ? Vector3.Dot(bounds.Center - _eye, _forward)
                    : Vector3.Distance(bounds.Center, _eye);
            }
            // Measured to the nearest point of the box, not its centre, so that a long piece is
            // fine enough at its near end. With the eye inside the box it comes to 0, which asks
            // for full detail.
            float nearest = _camera.IsOrthographic ? 1 : Vector3.Distance(bounds.Closest(_eye), _eye);
            Add(renderer, mesh, mesh.FormOf(piece, detail * nearest), material, bounds, distance, pixels);
        }
    }

    void Add(Renderer renderer, Mesh mesh, SubMesh part, Material material, in Bounds bounds, float distance, float pixels)
    {
        Shader shader = _camera.Replacement.OrNull() ?? material.Shader;
        // Draw is a struct: each Add to a list stores a copy, so the loop can change this one for
        // the next shader without touching those already stored.
        Draw draw = Make(renderer, mesh, renderer.MeshToWorld, part, material, shader);
        if (draw.Count == 0) return;
        draw.Order = renderer.Order;
        draw.Sequence = renderer.Sequence;
        draw.Distance = distance;
        draw.IsShadowed &= ShadowMap.Reaches(bounds);
        while (true)
        {
            // The material's queue belongs to its own shader. A replacement or a following shader
            // brings its own, so one material can end up in both lists.
            draw.Queue = ReferenceEquals(shader, material.Shader) ? material.RenderQueue : shader.RenderQueue;
            // A shader above its detail limit is only passed over; the one that follows it still
            // gets its turn.
            if (shader.Text.Detail <= shader.DetailLimit)
            {
                draw.Shader = shader;
                if (draw.Queue > LastOpaque) _transparent.Add(draw);
                else
                {
                    // Near things first, so that they cover far ones before those cost anything; equal state together in each of
                    // the two.
                    ulong belt = draw.Distance < NearBelt ? 0ul : 1, queue = (ulong)Math.Clamp(draw.Queue, 0, 4095);
                    // Shaders that move vertices or need smooth normals can't use the copy among
                    // the still meshes and stay at -1.
                    draw.Still = shader.Text.Moves || shader.Text.NeedsSmoothNormals || !Gpu.Ready()
                        ? -1
                        : StillMeshes.Find(renderer, mesh);
                    // The lowest 18 bits. Still draws hold their distance in steps of 1/64 metre,
                    // up to 2048 metres: 12.5 metres give 800. The others have bit 17 set, so they
                    // come after the still ones of the same material, grouped by mesh.
                    ulong last = draw.Still < 0
                        ? 1u << 17 | (ulong)mesh.InstanceId & 0x1FFFF
                        : (ulong)Math.Min(draw.Distance * 64, 0x1FFFF);
                    // From the top: 12 bits of queue, 4 for the belt, 12 of shader, 18 of
                    // material, 18 for the rest. The ids are cut to fit; two that share their low
                    // bits only mix their groups, since DrawCalls compares the objects themselves
                    // before it joins draws.
                    draw.Key = queue << 52 | belt << 48 | ((ulong)shader.InstanceId & 0xFFF) << 36
                        | ((ulong)material.InstanceId & 0x3FFFF) << 18 | last;
                    _opaque.Add(draw);
                }
            }
            // The pixels are those of the whole renderer even for a piece, so this test doesn't
            // take the outline from some pieces and leave it on others.
            if (shader.Text.Next is not { } next || _camera.Replacement != null || pixels < LeastOutlined
                || Quality.Tier <= 1 && distance > FarthestSimple)
            {
                return;
            }
            shader = Shader.Get(next);
        }
    }

    /// <summary>
    /// A place with a negative determinant mirrors the mesh and turns its faces round; a camera
    /// that flips faces does so again, so both together cancel out.
    /// </summary>
    Draw Make(Renderer? renderer, Mesh mesh, in Matrix4x4 place, SubMesh part, Material material, Shader shader) => new()
    {
        Owner = renderer,
        Mesh = mesh,
        Place = place,
        First = part.FirstIndex,
        Count = part.IndexCount,
        Material = material,
        Shader = shader,
        Skeleton = -1,
        Still = -1,
        Lights = _lights.For(renderer is null ? 0 : renderer.Object.Layer),
        IsShadowed = renderer is null || renderer.ReceivesShadow,
        IsFlipped = _camera.FlipsFaces ^ place.GetDeterminant() < 0,
    };

    /// <summary>Before anything is drawn: a handler may render another camera, even into a texture that this one shows.</summary>
    void RaiseNotices()
    {
        for (int i = 0; i < _notices.Count; i++)
        {
            // A handler called earlier in this loop may have stopped this renderer.
            if (!_notices[i].IsRunning) continue;
            try { _notices[i].RaiseBeforeDrawn(_camera); }
            catch (Exception e) { _notices[i].LogFailure("about to be drawn", e); }
        }
    }

    void DrawAll(in Matrix4x4 view, in Matrix4x4 projection)
    {
        if (_camera.Target == null) GameLoop.ShowFrame();
        _target = _camera.Target.OrNull() ?? Painter.Screen;
        // CameraQueue compares this frame number with the current one to tell whether the target's
        // picture is recent enough to stand in for a new one.
        _target.LastDrawn = (Clock.Frame, _camera.InstanceId, view);
        GpuTarget.Of(_target).Bind();
        Clear();
        bool hasShadows = !_camera.DrawsShadows && _sun is { CastsShadow: true } && ShadowMap.Current is not null;
        if (hasShadows) GpuTexture.Bind(GpuProgram.ShadowUnit, ShadowMap.Current, ShadowMap.Current!);
        UploadCamera(view, projection);
        // With w at 1 this is the point of the eye; with w at 0 it is the one direction from which
        // an orthographic camera sees everything.
        Vector4 seenFrom = _camera.IsOrthographic ? new Vector4(-_forward, 0) : new Vector4(_eye, 1);
        _calls.Begin(_eye, new FaceView(seenFrom, _frustum), hasShadows, _camera.FlipsFaces);
        // Sort isn't stable, so Compare goes on to sequence and first index; otherwise things at
        // equal distance could swap from frame to frame.
        _transparent.Sort(ByTurn);
        DrawInserted(DrawPoint.BeforeOpaque);
        _calls.Draw(_opaque, byKey: true);
        ThrowProjections(view * projection);
        // In this mode Clear has left the colours alone, so the sky must cover them. It comes
        // before the transparent draws, which blend over it.
        if (_camera.Clear == ClearMode.Sky) Painter.Cover(_camera.Sky.OrNull() ?? Atmosphere.Sky);
        DrawInserted(DrawPoint.AfterOpaque);
        // Taken once for all, and only if some draw needs it; transparent things therefore don't
        // appear in it.
        RenderTexture? picture = _transparent.Exists(static draw => draw.Shader.Text.NeedsPicture) ? KeepPicture() : null;
        _calls.Draw(_transparent);
        if (picture is not null) Painter.Return(picture);
        DrawInserted(DrawPoint.AfterTransparent);
        DrawInserted(DrawPoint.BeforeImageEffects);
        RunImageEffects();
        DrawInserted(DrawPoint.AfterEverything);
    }

    /// <summary>A copy of what is there so far, for transparent things that bend it.</summary>
    RenderTexture KeepPicture()
    {
        RenderTexture picture = Painter.Borrow(_target.Width, _target.Height, _target.Format);
        picture.Fill(_target);
        GpuTexture.Bind(GpuProgram.PictureUnit, picture, picture);
        GpuTarget.Of(_target).Bind();
        return picture;
    }

    void Clear()
    {
        if (_camera.Clear == ClearMode.Nothing) return;
        // A clear obeys the write masks of the device, so the state that an earlier draw left
        // can't stay in force.
        Gpu.SetState(new RenderState(Blend.Off, Cull.Back, true, true), false);
        ClearBufferMask what = _target.HasDepth ? ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit : 0;
        if (_camera.Clear == ClearMode.Color)
        {
            Color c = _camera.ClearColor;
            Gpu.Gl.ClearColor(c.R, c.G, c.B, c.A);
            what |= ClearBufferMask.ColorBufferBit;
        }
        if (what == 0) return;
        Gpu.Gl.Clear(what);
        Gpu.Calls += 2;
    }

    void UploadCamera(in Matrix4x4 view, in Matrix4x4 projection)
    {
        var block = new CameraBlock(view, projection, _target, _camera.LooksAt);
        if (_sun is not null)
        {
            block.SunPlace = new Vector4(-_sun.Transform.Forward, 1);
            block.SunGlow = new Vector4(_sun.Color.R, _sun.Color.G, _sun.Color.B, _sun.Intensity);
        }
        // Buffer names don't outlive their context. A new one needs its own buffer, attached to
        // the block's binding point once; after that only the contents change.
        if (_context != Gpu.Context)
        {
            _context = Gpu.Context;
            _cameraBuffer = Gpu.Gl.GenBuffer();
            Gpu.Gl.BindBufferBase(BufferTargetARB.UniformBuffer, GpuProgram.CameraBlock, _cameraBuffer);
        }
        Gpu.Gl.BindBuffer(BufferTargetARB.UniformBuffer, _cameraBuffer);
        Gpu.Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(CameraBlock), &block, BufferUsageARB.StreamDraw);
        Gpu.Calls += 2;
    }

    /// <summary>
    /// Draws what stands in a projector's box once more, with the projector's material, only where the box is on the target.
    /// </summary>
    void ThrowProjections(in Matrix4x4 toClip)
    {
        // Gives up when the first three entries of the fourth column are zero, which means that w
        // doesn't vary: an orthographic camera.
        if (_opaque.Count == 0 || toClip.M14 == 0 && toClip.M24 == 0 && toClip.M34 == 0) return;
        TypeIndex projectors = TypeIndex.For<Projector>.Index;
        for (int i = 0; i < projectors.Count; i++)
        {
            if (projectors[i] is not Projector { IsRunning: true } projector || projector.Material == null
                || (_camera.LayerMask & 1 << projector.Object.Layer) == 0)
            {
                continue;
            }
            Matrix4x4 fromWorld = projector.FromWorld;
            if (!Gpu.BeginPart(fromWorld, toClip, _target.Width, _target.Height)) continue;
            // To clip space, for the test against boxes.
            Frustum box = Frustum.Of(fromWorld * Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1));
            foreach (ref Draw draw in CollectionsMarshal.AsSpan(_opaque))
            {
                // Only the draw with the material's own shader counts. Outlines and replacements
                // would throw the same projection onto the same part again.
                if (draw.Owner is not { } owner || (projector.IgnoredLayers & 1 << owner.Object.Layer) != 0
                    || !ReferenceEquals(draw.Shader, draw.Material.Shader))
                {
                    continue;
                }
                if (draw.Mesh.BoneWeights is not null || draw.Shader.Text.Moves || !box.Meets(owner.WorldBounds)) continue;
                // A copy, so the draw in _opaque keeps its material. It also keeps Still, so
                // thrown parts can be drawn from the still meshes.
                Draw thrown = draw;
                thrown.Material = projector.Material!;
                thrown.Shader = projector.Material!.Shader;
                thrown.IsShadowed = false;
                _inserted.Add(thrown);
            }
            // Aim comes before the flush, and the flush before the next projector, because each
            // one's draws need its own box.
            projector.Aim(fromWorld);
            FlushInserted();
            Gpu.EndPart();
        }
    }

    void DrawInserted(DrawPoint point)
    {
        foreach ((DrawPoint at, DrawList list) in _camera.Inserted)
        {
            if (at != point) continue;
            foreach (DrawList.Entry entry in list.Entries)
            {
                if (entry.From is not null)
                {
                    // Renderers gather until a copy or the end of the list, so equal ones can
                    // share a call. What was entered before a copy must be drawn before it.
                    FlushInserted();
                    if (entry.From == null) continue;
                    Painter.Copy(entry.From!, entry.To.OrNull() ?? _target, entry.Material);
                    GpuTarget.Of(_target).Bind();
                    continue;
                }
                if (entry.Renderer != null) Insert(entry.Renderer!, entry.Material);
            }
            FlushInserted();
        }
    }

    void Insert(Renderer renderer, Material? other)
    {
        // Mirrors and shadows need no detail.
        if (renderer.MeshAt(0) is not { } mesh) return;
        // Another material covers each part once, and a mesh without parts as a whole; otherwise
        // the renderer's own materials set the count.
        int parts = other is null ? renderer.Materials.Count : Math.Max(1, mesh.SubMeshes.Count);
        for (int i = 0; i < parts; i++)
        {
            Material? material = other ?? renderer.Materials[i];
            if (material != null)
            {
                _inserted.Add(Make(renderer, mesh, renderer.MeshToWorld,
                    mesh.Pieces.Length == 1 ? mesh.FormOf(mesh.Pieces[0], MirroredDetail) : Part(mesh, i),
                    material!, material!.Shader));
            }
        }
    }

    void FlushInserted()
    {
        if (_inserted.Count == 0) return;
        _calls.Draw(_inserted);
        _inserted.Clear();
    }

    void RunImageEffects()
    {
        IReadOnlyList<Component> components = _camera.Object.Components;
        // Gathered first, so an effect that changes the camera's components while it runs doesn't
        // disturb the loop.
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ImageEffect { IsRunning: true } effect) _effects.Add(effect);
        foreach (ImageEffect effect in _effects)
        {
            if (effect.Material == null) continue;
            // A blending effect is laid straight over the target; any other reads the target and
            // writes a second texture.
            if (effect.Material!.Shader.Text.State.Blend != Blend.Off)
            {
                GpuTarget.Of(_target).Bind();
                Painter.Cover(effect.Material!);
                continue;
            }
            RenderTexture result = Painter.Borrow(_target.Width, _target.Height, _target.Format);
            try
            {
                // On false the target keeps its picture, and the finally block still returns the
                // borrowed texture.
                if (!effect.Draw(_target, result)) continue;
                // A target with samples gets a copy instead of the exchange below, after which
                // Return hands back the old picture.
                if (GpuTarget.Of(_target).HasSamples) _target.Fill(result);
                // The texture takes over the new picture: nothing is copied.
                else (_target.Device, result.Device) = (result.Device, _target.Device);
            }
            catch (Exception e) { effect.LogFailure("image effect", e); }
            finally { Painter.Return(result); }
        }
        if (_effects.Count > 0) GpuTarget.Of(_target).Bind();
    }

    /// <summary>Keeps nothing alive until the next frame.</summary>
    void Forget()
    {
        // A pass waits for its next turn longer than many a world lives.
        _camera = null!;
        _target = null!;
        _sun = null;
        _lights.Forget();
        // Clear keeps the room of the lists, so the next run fills them without allocating anew.
        _opaque.Clear();
        _transparent.Clear();
        _inserted.Clear();
        _notices.Clear();
        _effects.Clear();
    }
}
