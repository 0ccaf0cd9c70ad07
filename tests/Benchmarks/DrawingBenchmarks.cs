/*
 * Compares a frame of a thousand boxes in twenty colours, drawn by the engine's camera, with a
 * plain OpenGL loop over the same meshes. Run builds the scene, lets some frames pass, sets the
 * device calls of one frame against a computed number, and then times camera.Render against
 * BareLoop.Draw. BareLoop borrows the engine's graphics context and the camera's matrices, so it
 * can be built only once the display runs and the camera stands in its place.
 */
using System.Numerics;
using Kazro.Engine;
using Silk.NET.OpenGL;
using Shader = Kazro.Engine.Shader;

namespace Kazro.Benchmarks;

/// <summary>What the engine's drawing costs against bare calls to the graphics device that show the same.</summary>
public static unsafe class DrawingBenchmarks
{
    /// <summary>
    /// Meshes / Looks, here 50, is also the number of meshes after which BareLoop changes its
    /// colour, so there must not be more looks than meshes: a remainder by zero would throw.
    /// </summary>
    const int Meshes = 1000, Looks = 20, Frames = 10;
    const string Plain =
        "color _Color 1 1 1 1\n--- vertex\nvoid main() { gl_Position = OnScreen(WorldPosition(_Position)); }\n--- "
        + "fragment\nvoid main() { _Result = "
            + "_Color; }\n";

    public static void Run()
    {
        Display.Start();
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Transform.Position = new Vector3(0, 0, -60);
        // Green rises by 0.05 from 0 to 0.95, so no two looks have the same colour.
        Material[] looks = [.. Enumerable.Range(0, Looks)
            .Select(static i => new Material(Shader.Register("Benchmark", Plain)) { Color = new Color(1, i * 0.05f, 0) })];
        // A fixed seed gives each run the same spread of looks over the meshes.
        var random = new Random(1);
        var meshes = new List<(Mesh Mesh, Matrix4x4 Place, Material Look)>();
        for (int i = 0; i < Meshes; i++)
        {
            var renderer = new SceneObject("mesh").AddComponent<MeshRenderer>();
            // Each box is a thousandth taller than the one before, so no two have the same
            // geometry and a mesh cannot simply be drawn again.
            renderer.Mesh = new MeshBuilder().Box(1, 1 + i * 0.001f, 1).Build();
            Material look = looks[random.Next(Looks)];
            renderer.Materials.Add(look);
            // Whole-number division lays out 25 rows of 40: mesh 0 stands at (-20, -12), mesh 999
            // at (19, 12).
            renderer.Transform.Position = new Vector3(i % 40 - 20, i / 40 - 12, 0);
            meshes.Add((renderer.Mesh, renderer.Transform.World, look));
        }
        // What only the first frames have to do should not enter the count.
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();

        long before = Gpu.Calls;
        GameLoop.RunFrame();
        // By hand: all meshes in one buffer, then for each look a colour and a call for each part, after program, buffer and
        // clearing.
        int part = Gpu.IsSoftware ? DrawCalls.SoftwareBatch : Meshes;
        // The division rounds up. With parts of 1000, a look with 50 meshes needs (50 + 999) /
        // 1000 = 1 draw call and one for its colour, so twenty such looks make 40 + 3 = 43 calls.
        // With parts of 16, the same look would need 4 draw calls.
        int calls = looks.Sum(look => 1 + (meshes.Count(mesh => mesh.Look == look) + part - 1) / part) + 3;
        Ratio.Print("engine.draw.calls", (double)(Gpu.Calls - before) / calls, 1.5);
        using var bare = new BareLoop(meshes.ConvertAll(static mesh => (mesh.Mesh, mesh.Place)), part);
        Ratio.Report("engine.draw", 1.5, () => Repeat(camera.Render), () => Repeat(bare.Draw));
        Ratio.ReportAllocation("engine.draw.bytes", camera.Render);
        GameLoop.Shutdown();
    }

    /// <summary>
    /// Finish waits until the device has carried out what was handed to it, so the time covers the
    /// drawing itself and not just the queueing of commands.
    /// </summary>
    static void Repeat(Action frame)
    {
        for (int i = 0; i < Frames; i++) frame();
        GameLoop.Platform.Graphics!.Finish();
    }

    /// <summary>A buffer for each mesh, a matrix and a draw call: three calls a mesh.</summary>
    internal sealed class BareLoop : IDisposable
    {
        readonly GL _gl = GameLoop.Platform.Graphics!;
        readonly List<(uint Array, int Count, Matrix4x4 Place)> _meshes = [];
        readonly uint _program;
        readonly int _place, _color, _part;

        /// <param name="part">So many meshes are handed to the device at once; by default all.</param>
        public BareLoop(List<(Mesh Mesh, Matrix4x4 Place)> meshes, int part = int.MaxValue)
        {
            _part = part;
            _program = _gl.CreateProgram();
            _gl.AttachShader(_program,
                Compile(ShaderType.VertexShader,
                    "#version 330 core\nlayout(location=0) in vec3 p; uniform mat4 m; void main() { gl_Position = m * vec4(p, "
                        + "1.0); }"));
            _gl.AttachShader(_program,
                Compile(ShaderType.FragmentShader, "#version 330 core\nuniform vec4 c; out vec4 o; void main() { o = c; }"));
            _gl.LinkProgram(_program);
            _place = _gl.GetUniformLocation(_program, "m");
            _color = _gl.GetUniformLocation(_program, "c");
            // The camera's matrices are read once and multiplied into each mesh's place below, so
            // a camera that moves later is not followed.
            Camera camera = Camera.Main ?? Objects.FindFirst<Camera>()!;
            Matrix4x4 toClip = camera.View * camera.Projection;
            foreach ((Mesh mesh, Matrix4x4 place) in meshes)
            {
                uint array = _gl.GenVertexArray();
                // The vertex array remembers the attribute's source and the index buffer bound
                // while it is current. That is why Draw has to bind nothing but the array.
                _gl.BindVertexArray(array);
                _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _gl.GenBuffer());
                _gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, mesh.Positions, BufferUsageARB.StaticDraw);
                _gl.EnableVertexAttribArray(0);
                _gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, 0, null);
                _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _gl.GenBuffer());
                _gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
                // System.Numerics multiplies row vectors, hence place first and toClip second.
                // Uploaded without transposing, the rows arrive as GLSL columns, which fits the
                // shader's m * vec4(p, 1.0).
                _meshes.Add((array, mesh.Indices.Length, place * toClip));
            }
        }

        uint Compile(ShaderType type, string text)
        {
            uint shader = _gl.CreateShader(type);
            _gl.ShaderSource(shader, text);
            _gl.CompileShader(shader);
            return shader;
        }

        public void Draw()
        {
            _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            _gl.UseProgram(_program);
            for (int i = 0; i < _meshes.Count; i++)
            {
                // With 1000 meshes this sets the colour 20 times, at mesh 0, 50 and so on to 950,
                // as often as there are looks.
                if (i % (Meshes / Looks) == 0) _gl.Uniform4(_color, 1, 0, i, 1);
                (uint array, int count, Matrix4x4 place) = _meshes[i];
                _gl.BindVertexArray(array);
                _gl.UniformMatrix4(_place, 1, false, (float*)&place);
                _gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, null);
                // With parts of 16 this flushes after meshes 15, 31 and so on; with the default
                // part no list gets that far.
                if (i % _part == _part - 1) _gl.Flush();
            }
            // The loop has changed program and bindings without the engine, whose record of them
            // would no longer hold for its next frame.
            Gpu.ForgetState();
        }

        public void Dispose() { }
    }
}
