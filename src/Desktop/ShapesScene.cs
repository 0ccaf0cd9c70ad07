/*
 * Builds a small 3D scene in code: Load opens an empty scene, makes the shared materials, sets
 * fog, camera and sun, and then has ground, towers, trees and turning ornaments built. The
 * builders fill a MeshBuilder with coloured primitives, and Show puts each finished mesh into the
 * scene as an object of its own. The materials must exist before a builder runs. Towers and trees
 * draw from one seeded generator, so the order of those calls decides how both look. Afterwards
 * Turning rotates the ornaments in each update.
 */
using System.Numerics;
using Kazro.Client.Presentation;
using Kazro.Engine;

namespace Kazro.Desktop;

/// <summary>The engine's own scene: a small place by the water that shows what drawing can do.</summary>
public static class ShapesScene
{
    static readonly Color Stone = new(0.83f, 0.85f, 0.89f), Pale = new(0.93f, 0.94f, 0.96f), Slate = new(0.36f, 0.42f, 0.53f), Glass = new(0.3f, 0.5f, 0.66f),
        Cyan = new(0, 0.92f, 1, 0), Gold = new(0.92f, 0.73f, 0.1f), Leaf = new(0.42f, 0.72f, 0.47f), DeepLeaf = new(0.29f, 0.59f, 0.45f), Bark = new(0.5f, 0.4f, 0.35f),
        Water = new(0.2f, 0.5f, 0.62f);

    /// <summary>
    /// The fixed seed gives the same towers and trees in each run. The generator isn't reset by
    /// Load, so a second Load in one process goes on in the sequence and builds different ones; an
    /// added or removed draw shifts everything after it.
    /// </summary>
    static readonly Random Dice = new(7);
    static Material _lit = null!, _leaves = null!, _character = null!;

    public static void Load()
    {
        Scenes.LoadEmpty("Shapes");
        _lit = new Material("World/Lit");
        _leaves = new Material("World/Leaves");
        _character = new Material("World/Character");
        Atmosphere.Now = new AtmosphereSettings
        {
            Fog = FogMode.ExponentialSquared, FogDensity = 0.008f, FogColor = new Color(0.74f, 0.87f, 0.96f),
        };
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.Position = new Vector3(-0.6f, 1.7f, -8.6f);
        // Look takes a direction, hence the point looked at minus the camera's position.
        camera.Transform.Rotation = Rotations.Look(new Vector3(-1.4f, 1.95f, 4) - camera.Transform.Position);
        camera.FieldOfView = 50;
        camera.Far = 600;
        // Everything but the layer of Stage, which has a camera of its own for it.
        camera.LayerMask = ~(1 << Stage.Layer);
        camera.Object.AddComponent<PostProcessing>();
        var sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(44, 62, 0);
        sun.Color = new Color(1, 0.92f, 0.76f);
        sun.Intensity = 0.7f;
        sun.CastsShadow = true;

        BuildGround();
        BuildTowers();
        BuildTrees();
        BuildTurningThings();
        Figure.Show(new Vector3(0.75f, 0, -4.1f), 196, new Color(1, 0.42f, 0.28f), _character);
        Figure.Show(new Vector3(1.9f, 0, 0.5f), 150, new Color(0.2f, 0.75f, 0.7f), _character);
        Figure.Show(new Vector3(2.7f, 0, 0.9f), 240, new Color(0.95f, 0.75f, 0.2f), _character);
    }

    /// <summary>
    /// Lays tiles of 4 by 4, centred on multiples of 4, from x -34 to 34 and z -14 to 50, and puts
    /// channel walls, edge strips and bridges into the same mesh.
    /// </summary>
    static void BuildGround()
    {
        var m = new MeshBuilder();
        for (int x = -8; x <= 8; x++)
            for (int z = -3; z <= 12; z++)
            {
                // These two columns would cover x -10 to -2; the gap is the channel for the water.
                // The walls, the strips, the bridges and BuildWater all have positions that fit
                // it, so they must move together.
                if (x is -1 or -2) continue;
                float shade = ((x + z) & 1) == 0 ? 0.92f : 0.88f;
                m.In(new Color(Stone.R * shade, Stone.G * shade, Stone.B * shade)).At(x * 4, 0, z * 4).Side(new Vector3(-2, 0, -2), new Vector3(-2, 0, 2), new Vector3(2, 0, 2), new Vector3(2, 0, -2));
                // Joints 0.07 wide along two sides of the tile. They lie 0.004 above it, since
                // faces at the same height would flicker. The next call sets no colour or place
                // and relies on the ones set here.
                m.In(new Color(0.66f, 0.7f, 0.78f)).At(x * 4, 0.004f, z * 4).Side(new Vector3(-2, 0, -2), new Vector3(-2, 0, -1.93f), new Vector3(2, 0, -1.93f), new Vector3(2, 0, -2));
                m.Side(new Vector3(-2, 0, -2), new Vector3(-2, 0, 2), new Vector3(-1.93f, 0, 2), new Vector3(-1.93f, 0, -2));
            }
        m.In(Slate).At(-6, -1, 18).Side(new Vector3(-4, 0, -34), new Vector3(-4, 1, -34), new Vector3(-4, 1, 34), new Vector3(-4, 0, 34)).Side(new Vector3(4, 0, 34), new Vector3(4, 1, 34), new Vector3(4, 1, -34), new Vector3(4, 0, -34));
        // An edge of light along the path.
        for (int side = -1; side <= 1; side += 2)
        {
            float x = side < 0 ? -2.25f : 4.2f;
            m.In(Pale).At(x, 0, 18).Box(0.5f, 0.14f, 66);
            m.In(Cyan).At(x, 0.14f, 18).Box(0.12f, 0.02f, 66);
        }
        m.In(Pale).At(-10.25f, 0, 18).Box(0.5f, 0.14f, 66);
        for (int i = 0; i < 3; i++) Bridge(m, 8 + i * 17);
        Show("Ground", m.Build(), _lit, Vector3.Zero);
        BuildWater();
    }

    /// <summary>
    /// Eight straight pieces make an arch across the channel. Their middles lie at t = -0.875 to
    /// 0.875 in steps of 0.25; the height follows 1 - t * t, from about 0.23 at the ends to 0.79
    /// next to the middle.
    /// </summary>
    static void Bridge(MeshBuilder m, float z)
    {
        const int parts = 8;
        for (int i = 0; i < parts; i++)
        {
            float t = (i + 0.5f) / parts * 2 - 1;
            // Rotation comes before translation, so a piece tilts about its own origin and is then
            // moved. Pieces are 1.05 apart but 1.12 long, and the overlap closes the joints that
            // the tilt would open.
            Matrix4x4 place = Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(0, 0, -t * 17)) * Matrix4x4.CreateTranslation(-6.2f + t * 4.2f, 0.05f + (1 - t * t) * 0.75f, z);
            m.In(Pale).At(place).Box(1.12f, 0.16f, 2.6f);
            // The offset stands left of the piece's matrix, so it is applied in the piece's own
            // space and the sides tilt along with it.
            m.In(Slate).At(Matrix4x4.CreateTranslation(0, 0.16f, 1.25f) * place).Box(1.12f, 0.35f, 0.08f).At(Matrix4x4.CreateTranslation(0, 0.16f, -1.25f) * place).Box(1.12f, 0.35f, 0.08f);
            m.In(Cyan).At(Matrix4x4.CreateTranslation(0, 0.5f, 1.25f) * place).Box(1.12f, 0.04f, 0.1f).At(Matrix4x4.CreateTranslation(0, 0.5f, -1.25f) * place).Box(1.12f, 0.04f, 0.1f);
        }
    }

    static void BuildWater()
    {
        Mesh surface = new MeshBuilder().Side(new Vector3(-4, 0, -34), new Vector3(-4, 0, 34), new Vector3(4, 0, 34), new Vector3(4, 0, -34)).Build("Water");
        // At -0.4 the surface lies below the floor at 0 and above the foot of the channel walls at
        // -1.
        MeshRenderer water = Show("Water", surface, new Material("World/Water"), new Vector3(-6.2f, -0.4f, 18));
        water.CastsShadow = ShadowMode.Off;
        water.Object.Layer = 4;
        // Inactive until the camera has its mirrorObjects, so that it is never active half set up.
        SceneObject mirror = new("Mirror") { Tag = "MirrorCamera", Active = false };
        mirror.Transform.Position = water.Transform.Position;
        var camera = mirror.AddComponent<MirrorCamera>();
        camera.normalForward = false;
        camera.mirrorObjects = [water.Object];
        mirror.Active = true;
    }

    static void BuildTowers()
    {
        for (int row = 0; row < 7; row++)
            for (int side = -1; side <= 1; side += 2)
                for (int depth = 0; depth < 3; depth++)
                {
                    float height = 10 + (float)Dice.NextDouble() * 14 + depth * 9 + row * 1.5f;
                    float width = 6 + (float)Dice.NextDouble() * 4;
                    // Neighbours in a row or column are 14 or 15 apart less at most 3 or 4 of
                    // scatter, so at least 11, which is as wide as the widest base gets: 10 + 1.
                    // More scatter or width could make towers run into each other.
                    Vector3 place = new(side * (18 + depth * 14 + (float)Dice.NextDouble() * 3), 0, 4 + row * 15 + (float)Dice.NextDouble() * 4);
                    Show("Tower", Tower(width, height, Dice.Next(3)), _lit, place).Transform.EulerAngles = new Vector3(0, Dice.Next(2) * 90, 0);
                }
        Show("Spire", Spire(), _lit, new Vector3(0, 0, 120));
    }

    /// <summary>
    /// The base takes the first unit of height, so the walls reach from 1 to height + 1, and the
    /// roof parts are placed from there.
    /// </summary>
    static Mesh Tower(float width, float height, int kind)
    {
        var m = new MeshBuilder();
        float depth = width * 0.8f;
        m.In(Slate).Box(width + 1, 1, depth + 1);
        m.In(kind == 0 ? Pale : kind == 1 ? Stone : new Color(0.78f, 0.82f, 0.9f)).At(0, 1, 0).Box(width, height, depth, 0.96f);
        // Window bands start at 2.6, 5, 7.4 and so on. Divided by 2.4 and cut, these give 1, 2, 3,
        // so the third band and every fourth after it is light. Being 0.08 wider than the walls'
        // foot keeps the glass in front of them.
        for (float y = 2.6f; y < height - 1; y += 2.4f)
            m.In(((int)(y / 2.4f) & 3) == 3 ? new Color(0.55f, 0.85f, 0.95f, 0.75f) : Glass).At(0, y, 0).Box(width + 0.08f, 1.1f, depth + 0.08f, 0.998f);
        m.In(Pale).At(width * 0.42f, 0, depth * 0.42f).Box(1, height + 2.5f, 1).At(-width * 0.42f, 0, -depth * 0.42f).Box(1, height + 1.5f, 1);
        m.In(Slate).At(0, height + 1, 0).Box(width * 0.6f, 0.8f, depth * 0.6f);
        if (kind != 1) m.In(Cyan).At(0, height + 0.96f, 0).Box(width * 0.97f, 0.16f, depth * 0.97f);
        else m.In(Leaf).At(width * 0.1f, height + 1, 0).Box(width * 0.7f, 0.7f, depth * 0.7f, 0.8f);
        return m.Build("Tower");
    }

    static Mesh Spire()
    {
        var m = new MeshBuilder();
        // Each section starts at the height and radius where the one below ends: 9 to 4 up to 40,
        // 4 to 1.2 up to 85, then to a point at 97.
        m.In(Pale).Prism(8, 9, 4, 40).At(0, 40, 0).Prism(8, 4, 1.2f, 45).In(Cyan).At(0, 85, 0).Prism(6, 1.2f, 0, 12);
        m.In(Slate).At(0, 38, 0).Prism(12, 8, 8, 2.5f).In(Cyan).At(0, 39, 0).Prism(12, 8.1f, 8.1f, 0.4f).In(Slate).At(0, 62, 0).Prism(12, 5, 5, 1.6f);
        return m.Build("Spire");
    }

    static void BuildTrees()
    {
        // One tree mesh and one pot mesh serve all 18 places; only turn and size differ from tree
        // to tree.
        Mesh tree = Tree(), pot = new MeshBuilder().In(Pale).Prism(6, 1.1f, 1.25f, 0.55f).In(Bark).At(0, 0.5f, 0).Prism(6, 1.08f, 1.08f, 0.08f).Build("Pot");
        for (int i = 0; i < 9; i++)
            for (int side = -1; side <= 1; side += 2)
            {
                Vector3 place = new(side < 0 ? -12 : 6.6f, 0, -3 + i * 6.5f);
                Show("Pot", pot, _lit, place);
                // The trunk starts level with the underside of the soil. It is also the origin for
                // the scale of 0.85 to 1.25, so a tree of any size stays rooted in its pot.
                MeshRenderer crown = Show("Tree", tree, _leaves, place + new Vector3(0, 0.5f, 0));
                crown.Transform.EulerAngles = new Vector3(0, Dice.Next(360), 0);
                crown.Transform.LocalScale = Vector3.One * (0.85f + (float)Dice.NextDouble() * 0.4f);
            }
    }

    static Mesh Tree()
    {
        var m = new MeshBuilder();
        m.In(Bark).Prism(6, 0.16f, 0.09f, 1.9f);
        m.In(DeepLeaf).At(0.1f, 2.1f, 0).Ball(new Vector3(1.15f, 0.85f, 1.1f), 5);
        m.In(Leaf).At(-0.35f, 2.7f, 0.2f).Ball(new Vector3(0.9f, 0.72f, 0.9f), 5);
        m.In(new Color(0.58f, 0.82f, 0.5f)).At(0.25f, 3.15f, -0.1f).Ball(new Vector3(0.62f, 0.55f, 0.62f), 5);
        return m.Build("Tree");
    }

    static void BuildTurningThings()
    {
        // Two prisms meet at height 0 with radius 0.42 and run to points at 0.9 and -0.6. The
        // origin is thus inside the crystal, and it spins in place.
        Mesh crystal = new MeshBuilder().In(new Color(0.35f, 0.9f, 1, 0.55f)).Prism(6, 0.42f, 0, 0.9f).At(0, -0.6f, 0).Prism(6, 0, 0.42f, 0.6f).Build("Crystal");
        Mesh stand = new MeshBuilder().In(Pale).Prism(8, 0.8f, 0.6f, 0.9f).In(Gold).At(0, 0.9f, 0).Prism(8, 0.62f, 0.62f, 0.06f).In(Slate).At(0, 0.96f, 0).Prism(8, 0.5f, 0.44f, 0.1f).Build("Stand");
        Mesh ring = Ring(1.0f, 0.09f);
        for (int i = 0; i < 4; i++)
        {
            // The integer division i / 2 pairs the stands: 0 and 1 at z 4.5, 2 and 3 at 12.5, left
            // and right in turn.
            Vector3 place = new(i % 2 == 0 ? -1.1f : 3.1f, 0, 4.5f + i / 2 * 8);
            Show("Stand", stand, _lit, place);
            Turn(Show("Crystal", crystal, _lit, place + new Vector3(0, 1.9f, 0)), new Vector3(0, 40, 0));
            Turn(Show("Ring", ring, _lit, place + new Vector3(0, 1.95f, 0)), new Vector3(50, 0, 20));
        }
        MeshRenderer great = Show("Great ring", Ring(7, 0.5f), _lit, new Vector3(0, 13, 58));
        Turn(great, new Vector3(0, 12, 0));
    }

    static Mesh Ring(float radius, float width)
    {
        var m = new MeshBuilder();
        const int parts = 24;
        for (int i = 0; i < parts; i++)
        {
            Quaternion turn = Rotations.FromEuler(0, 0, i * 360f / parts);
            // Here the move comes first, so that the turn carries the box around the ring's centre
            // instead of spinning it on the spot.
            Matrix4x4 place = Matrix4x4.CreateTranslation(0, radius, 0) * Matrix4x4.CreateFromQuaternion(turn);
            // Each box is a 24th of the circumference plus 6 percent, which closes the gaps
            // between the straight pieces. Every sixth is gold, four in all.
            m.In(i % 6 == 0 ? Gold : Pale).At(place).Box(MathF.Tau * radius / parts * 1.06f, width, width * 1.8f);
        }
        return m.Build("Ring");
    }

    static void Turn(MeshRenderer what, Vector3 speed) => what.Object.AddComponent<Turning>().DegreesPerSecond = speed;

    /// <summary>
    /// The mesh and material given are used as they are, so callers may pass the same ones for many
    /// objects. Turn, scale and shadow are set on the returned renderer.
    /// </summary>
    static MeshRenderer Show(string name, Mesh mesh, Material material, Vector3 place)
    {
        var renderer = new SceneObject(name).AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.Materials.Add(material);
        renderer.Transform.Position = place;
        return renderer;
    }

    sealed class Turning : Component
    {
        public Vector3 DegreesPerSecond;
        /// <summary>
        /// Multiplying on the right turns the object about its own axes, and the time since the
        /// last frame makes the speed independent of the frame rate. Normalizing keeps rounding
        /// errors from building up over many frames.
        /// </summary>
        protected override void Update() => Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Rotations.FromEuler(DegreesPerSecond * Clock.Delta));
    }
}
