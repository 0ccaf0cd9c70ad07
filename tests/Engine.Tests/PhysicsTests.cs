/*
 * Checks rays, triggers, capsule movement, the navigation mesh, crowds and the engine's own maths
 * against results worked out from simple shapes. Each test starts a headless loop, places
 * colliders through Make and then asks Physics directly, without running frames. Trigger events
 * are told during Physics.Step, so those tests collect them in a list and compare it after
 * stepping. The walking tests bake a mesh from the colliders in place, or move the agents
 * themselves by what the crowd has calculated.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class PhysicsTests : IDisposable
{
    readonly List<string> _told = [];

    public PhysicsTests() => GameLoop.Start(new HeadlessPlatform());
    public void Dispose() => GameLoop.Shutdown();

    /// <summary>
    /// The object is placed and layered before the collider is added, but set runs afterwards, so
    /// size, mesh and trigger flag are changed on a collider that already exists.
    /// </summary>
    static T Make<T>(string name, Vector3 position, int layer = 0, Action<T>? set = null) where T : Collider, new()
    {
        var o = new SceneObject(name) { Layer = layer };
        o.Transform.Position = position;
        T collider = o.AddComponent<T>();
        set?.Invoke(collider);
        return collider;
    }

    /// <summary>
    /// A flat square of two triangles wound so that their cross products point up; turning the
    /// index order round would make it face down.
    /// </summary>
    static Mesh Ground(float half, float height = 0) => new()
    {
        Positions = [new(-half, height, -half), new(-half, height, half), new(half, height, half), new(half, height, -half)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>
    /// Distances run from the start to the surface: the unit box begins at z -0.5, so 5 - 0.5 =
    /// 4.5; turned by 45 degrees its corner reaches sqrt(0.5), about 0.71; and the ball of radius
    /// 1, met 0.25 above its middle, is sqrt(1 - 0.0625) deep there. Null stands for no hit, also
    /// for a box around the start.
    /// </summary>
    public static TheoryData<string, Vector3, Vector3, float?> Rays => new()
    {
        { "box ahead", new(0, 0.5f, -5), Vector3.UnitZ, 4.5f },
        { "turned box from its corner", new(10, 0.5f, -5), Vector3.UnitZ, 5 - MathF.Sqrt(0.5f) },
        { "ball", new(20, 0.25f, -5), Vector3.UnitZ, 5 - MathF.Sqrt(1 - 0.0625f) },
        { "capsule's side", new(30, 1, -5), Vector3.UnitZ, 4.5f },
        { "ground from above", new(3, 7, 3), -Vector3.UnitY, 7 },
        { "past everything", new(5, 0.5f, -5), Vector3.UnitZ, null },
        { "along a box's side outside", new(0.6f, 0.5f, -5), Vector3.UnitZ, null },
        { "from inside a box", new(0, 0.5f, 0), Vector3.UnitX, null },
    };

    [Theory, MemberData(nameof(Rays))]
    public void RaysMeetEachShapeWhereItBegins(string what, Vector3 from, Vector3 way, float? distance)
    {
        Make<BoxCollider>("box", new(0, 0.5f, 0));
        Make<BoxCollider>("turned", new(10, 0.5f, 0)).Transform.EulerAngles = new(0, 45, 0);
        Make<SphereCollider>("ball", new(20, 0, 0), set: b => b.Radius = 1);
        Make<CapsuleCollider>("capsule", new(30, 1, 0));
        Make<MeshCollider>("ground", Vector3.Zero, set: g => g.Mesh = Ground(4));
        // The length of 8 matters for the ray from inside the box: it ends at x 8, short of the
        // turned box that begins at about 9.29.
        bool met = Physics.Ray(from, way, 8, -1, out RayHit hit);
        Assert.True(met == distance.HasValue, what);
        if (met) Assert.Equal(distance!.Value, hit.Distance, 0.01f);
    }

    [Fact]
    public void RaysGoByMaskAndPlaceOfTheMomentAndSkipTriggers()
    {
        BoxCollider near = Make<BoxCollider>("near", new(0, 0, 3), 16), far = Make<BoxCollider>("far", new(0, 0, 6), 24);
        // Near stands in front, but its layer 16 isn't in the mask, so the ray goes on to far on
        // layer 24.
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.UnitZ, 10, 1 << 24, out RayHit hit));
        Assert.Same(far, hit.Collider);
        // No frame or step comes between the move and the ray, so the query must see the new place
        // by itself: 8 now lies behind 6.
        near.Transform.Position = new(0, 0, 8);
        Physics.Ray(Vector3.Zero, Vector3.UnitZ, 10, -1, out hit);
        Assert.Same(far, hit.Collider);
        far.IsTrigger = true;
        var all = new List<RayHit>();
        Physics.RayAll(Vector3.Zero, Vector3.UnitZ, 10, -1, all);
        Assert.Same(near, Assert.Single(all).Collider);
    }

    [Fact]
    public void AmongManyCollidersThatCameInARowAndMovedTheNearestIsFound()
    {
        var row = new List<BoxCollider>();
        for (int i = 0; i < 2000; i++) row.Add(Make<BoxCollider>("box", new(i * 2, 0, 0)));
        // The ray of length 100 from z -5 still reaches the boxes moved to 50. Columns are 2 apart
        // and boxes 1 wide, so a ray can meet just the box of its own column, and none where the
        // index divides by 3.
        for (int i = 0; i < row.Count; i += 2) row[i].Transform.Position += new Vector3(0, 0, 50);
        for (int i = 0; i < row.Count; i += 3) Objects.DestroyNow(row[i].Object);
        for (int i = 0; i < row.Count; i++)
        {
            bool met = Physics.Ray(new(i * 2, 0, -5), Vector3.UnitZ, 100, -1, out RayHit hit);
            Assert.Equal(i % 3 != 0, met);
            if (met) Assert.Same(row[i], hit.Collider);
        }
    }

    [Fact]
    public void TriggersTellOnceWhoComesAndWhoLeavesInContactOrder()
    {
        BoxCollider trigger = Make<BoxCollider>("trigger", Vector3.Zero, set: t =>
        {
            t.IsTrigger = true;
            t.Size = new(4, 4, 4);
        });
        trigger.Entered += (_, other) => _told.Add("+" + other.Object.Name);
        trigger.Left += (_, other) => _told.Add("-" + other.Object.Name);
        SphereCollider a = Make<SphereCollider>("a", new(10, 0, 0));
        SphereCollider b = Make<SphereCollider>("b", new(10, 0, 0), set: s => s.ContactOrder = -1);
        // Stands inside the trigger from the start and must never be told, as the expected lists
        // hold only a and b.
        Make<CapsuleController>("controller", Vector3.Zero);
        Physics.Step();
        a.Transform.Position = b.Transform.Position = new(1, 0, 0);
        Physics.Step();
        // The second step with nothing changed must add nothing. Though b was made after a, its
        // lower contact order puts it first.
        Physics.Step();
        Assert.Equal(["+b", "+a"], _told);
        _told.Clear();

        // Off and on between two steps still counts as leaving and coming.
        a.Object.Active = false;
        a.Object.Active = true;
        // The trigger's face is at x 2, so at 2.6 b has left it.
        b.Transform.Position = new(2.6f, 0, 0);
        Physics.Step();
        Assert.Equal(["-a", "+a", "-b"], _told);
        _told.Clear();

        // Switching the trigger off tells of no leaving, but it forgets its contacts: a, which
        // never moved, comes anew.
        trigger.Object.Active = false;
        Physics.Step();
        trigger.Object.Active = true;
        Physics.Step();
        Assert.Equal(["+a"], _told);
    }

    [Fact]
    public void AHandlerMayDestroyTheTriggerAndWhatItTouches()
    {
        BoxCollider trigger = Make<BoxCollider>("trigger", Vector3.Zero, set: t => t.IsTrigger = true);
        SphereCollider a = Make<SphereCollider>("a", Vector3.Zero), b = Make<SphereCollider>("b", Vector3.Zero);
        // The handler destroys the trigger and the other ball in the middle of the step, so b's
        // pending contact must be dropped: one entry in all, and none from the second step.
        trigger.Entered += (_, other) =>
        {
            _told.Add(other.Object.Name);
            Objects.DestroyNow(b.Object);
            Objects.DestroyNow(trigger.Object);
        };
        Physics.Step();
        Physics.Step();
        Assert.Equal(["a"], _told);
        Assert.True(a);
    }

    [Fact]
    public void ACapsuleStopsAtWallsAndSlidesAlongThem()
    {
        Make<MeshCollider>("ground", Vector3.Zero, 16, g => g.Mesh = Ground(20));
        Make<BoxCollider>("wall", new(0, 1, 3), set: w => w.Size = new(10, 3, 1));
        CapsuleController body = Make<CapsuleController>("body", Vector3.Zero, 11, c => c.Center = new(0, 1, 0));
        // The wall's near face is at z 2.5 and the body stops at 2, half a unit short of it. The
        // second move loses its z part against the wall but keeps the full 2 along x.
        body.Move(new Vector3(0, 0, 5));
        Assert.Equal(2, body.Transform.Position.Z, 0.02f);
        body.Move(new Vector3(2, 0, 2));
        Assert.Equal(2, body.Transform.Position.X, 0.05f);
        Assert.Equal(2, body.Transform.Position.Z, 0.02f);
        Assert.Equal(0, body.Transform.Position.Y, 0.02f);
    }

    [Theory]
    [InlineData(11)]
    [InlineData(31)]
    public void NobodyIsShovedThroughAThinWallAlsoNotByOneWhoHasVanished(int layer)
    {
        // Stands the flat square upright as a sheet without thickness at z 3, so a body pushed
        // past it would find nothing to hold it back.
        Make<MeshCollider>("wall", new(0, 0, 3),
            set: w => w.Mesh = Ground(5)).Transform.Rotation = Rotations.FromEuler(-90, 0, 0);
        CapsuleController body = Make<CapsuleController>("body", new(0, 0, 2.5f), 11);
        // The brute overlaps both the body and the wall: 2.4 + 0.9 = 3.3. Without a stop the ten
        // moves would carry the body to 3.5, so the upper bound of 2.6 shows that neither they nor
        // the overlap push it through.
        Make<CapsuleController>("brute", new(0, 0, 2.4f), layer, c => c.Radius = 0.9f);
        for (int i = 0; i < 10; i++) body.Move(new Vector3(0, 0, 0.1f));
        Assert.InRange(body.Transform.Position.Z, 0, 2.6f);
    }

    [Fact]
    public void WaysLeadAroundWallsByTheShortestCorners()
    {
        Make<MeshCollider>("ground", Vector3.Zero, 16, g => g.Mesh = Ground(10));
        Make<BoxCollider>("wall", new(0, 1, 0), 24, w => w.Size = new(12, 2, 1));
        // Goes through Write and Read, so the questions below are put to a mesh that has been
        // stored and loaded again.
        NavMesh mesh = NavMesh.Read(NavBaker.Bake(new Bounds(new(-10, -1, -10), new(10, 3, 10))).Write());

        Assert.False(mesh.IsOnMesh(Vector3.Zero));
        Assert.True(mesh.FindNearest(Vector3.Zero, 2, out Vector3 beside));
        Assert.True(mesh.IsOnMesh(beside));
        Assert.False(mesh.FindNearest(new(30, 0, 0), 5, out _));

        var corners = new List<Vector3>();
        Assert.True(mesh.FindPath(new(4, 0, -5), new(4, 0, 5), corners));
        float length = 0;
        for (int i = 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
        // Around the nearer end of the wall, a body's width away from it.
        float shortest = 2 * MathF.Sqrt(2.3f * 2.3f + 4.2f * 4.2f) + 1.6f;
        Assert.InRange(length, shortest - 0.3f, shortest + 1);
        Assert.All(corners, corner => Assert.True(corner.X < 7.4f));

        Assert.True(mesh.IsBlocked(new(4, 0, -5), new(4, 0, 5), out Vector3 stop));
        // The straight way ends before the wall's face at -0.5, less the same 0.3, so near -0.8.
        Assert.InRange(stop.Z, -1.3f, -0.7f);
        Assert.False(mesh.IsBlocked(new(4, 0, -5), new(-4, 0, -5), out _));
        Assert.False(mesh.FindPath(new(4, 0, -5), new(4, 0, 25), corners));
    }

    [Fact]
    public void WalkersWhoMeetHeadOnPassEachOther()
    {
        Crowd crowd = new SceneObject("crowd").AddComponent<Crowd>();
        CrowdAgent a = crowd.AddAgent(new(0, -5), 0), b = crowd.AddAgent(new(0, 5), 0);
        float closest = 100;
        for (int i = 0; i < 600; i++)
        {
            a.SetTarget(new(0, 5), 1.5f, 2);
            b.SetTarget(new(0, -5), 1.5f, 2);
            crowd.Step(1 / 30f);
            foreach (CrowdAgent agent in new[] { a, b })
            {
                // The crowd only calculates where to go and how fast; moving is left to the
                // caller. Very short ways are skipped because normalizing a zero vector gives NaN,
                // and the smaller of the two lengths prevents overshooting.
                Vector2 way = agent.CalculatedTarget - agent.Position;
                if (way.Length() > 1e-4f)
                    agent.Position += Vector2.Normalize(way) * MathF.Min(way.Length(), agent.CalculatedSpeed / 30);
            }
            closest = MathF.Min(closest, Vector2.Distance(a.Position, b.Position));
        }
        // Both start on one line, so walking straight on would bring the distance to 0. The lower
        // bound demands that they step aside, the upper one that they don't stray far.
        Assert.InRange(closest, 0.9f, 3);
        Assert.InRange(Vector2.Distance(a.Position, new(0, 5)), 0, 0.1f);
        Assert.InRange(Vector2.Distance(b.Position, new(0, -5)), 0, 0.1f);
    }

    [Fact]
    public void ExactMathsAgreesWithTheLibrary()
    {
        for (float x = -20; x < 20; x += 0.37f)
        {
            Assert.Equal(MathF.Sin(x), Exact.Sin(x), 2e-7f);
            Assert.Equal(MathF.Cos(x), Exact.Cos(x), 2e-7f);
            Assert.Equal(MathF.Atan2(x, 3), Exact.Atan2(x, 3), 3e-7f);
            Assert.Equal(MathF.Atan2(2, x), Exact.Atan2(2, x), 3e-7f);
            // Compared as a ratio because powers here reach about 163, where neighbouring floats
            // already lie further apart than the tolerance. The steps pass from about -0.02 to
            // 0.35, so 0 / 0 doesn't occur.
            Assert.Equal(1, Exact.Pow(MathF.Abs(x), 1.7f) / MathF.Pow(MathF.Abs(x), 1.7f), 1e-6f);
        }
    }
}
