/*
 * Measures ray casts and path searches in scenes built from fixed random seeds, so that runs can
 * be compared. Rays fills the world with boxes and a hilly mesh, then sets Physics.Ray against a
 * loop over the same boxes and triangles. Ways bakes a navigation mesh around 700 houses and times
 * searches between points known to be connected. Each needs a started GameLoop, which Run
 * provides.
 */
using System.Diagnostics;
using System.Numerics;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>Rays against testing everything, and ways through a large walkable mesh.</summary>
static class PhysicsBenchmarks
{
    /// <summary>
    /// GroundSide counts squares along one edge: 158 * 158 * 2 = 49,928 triangles.
    /// </summary>
    const int Colliders = 5000, GroundSide = 158;

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        Rays();
        GameLoop.Start(new HeadlessPlatform());
        Ways();
        GameLoop.Shutdown();
    }

    static void Rays()
    {
        // The order of the draws is part of the scene: an extra call to random changes every box
        // and ray after it.
        var random = new Random(7);
        var boxes = new OrientedBox[Colliders];
        for (int i = 0; i < Colliders; i++)
        {
            var o = new SceneObject("box");
            o.Transform.Position = new Vector3(random.Next(-200, 200), random.Next(0, 20), random.Next(-200, 200));
            o.Transform.EulerAngles = new Vector3(0, random.Next(360), 0);
            boxes[i] = o.AddComponent<BoxCollider>().Box;
        }
        Mesh ground = Ground();
        new SceneObject("ground").AddComponent<MeshCollider>().Mesh = ground;
        // The corners are looked up beforehand, so the bare loop doesn't pay for going through the
        // indices.
        var triangles = new Triangle[ground.Indices.Length / 3];
        for (int i = 0; i < triangles.Length; i++)
        {
            triangles[i] = new Triangle(ground.Positions[ground.Indices[i * 3]], ground.Positions[ground.Indices[i * 3 + 1]],
                ground.Positions[ground.Indices[i * 3 + 2]]);
        }

        var rays = new (Vector3 From, Vector3 Way)[100];
        for (int i = 0; i < rays.Length; i++)
        {
            // Before normalizing, x and z stay within half a unit of zero while y is -1. A ray
            // therefore drops at least 81 over its length of 100, enough to get from 30 to below
            // the hills, which lie between -2 and 2.
            rays[i] = (new Vector3(random.Next(-190, 190), 30, random.Next(-190, 190)),
                Vector3.Normalize(new Vector3(random.NextSingle() - 0.5f, -1, random.NextSingle() - 0.5f)));
        }
        int met = 0;
        // The measured side casts the 100 rays a hundred times, the bare side once. A limit of 1
        // thus asks the world to be at least 100 times as fast per ray. The two add different
        // amounts to met, which only keeps the results in use.
        Ratio.Report("world.rays", 1,
            () =>
            {
                for (int i = 0; i < 100; i++)
                    foreach ((Vector3 from, Vector3 way) in rays) if (Physics.Ray(from, way, 100, -1, out _)) met++;
            },
            () =>
            {
                foreach ((Vector3 from, Vector3 way) in rays)
                {
                    foreach (OrientedBox box in boxes) if (box.MeetsRay(from, way, 100, out _, out _)) met++;
                    foreach (Triangle triangle in triangles) if (triangle.MeetsRay(from, way, 100, out _)) met++;
                }
            });
    }

    /// <summary>About 50,000 triangles of hills.</summary>
    static Mesh Ground()
    {
        var positions = new Vector3[(GroundSide + 1) * (GroundSide + 1)];
        var indices = new List<int>();
        for (int i = 0; i < positions.Length; i++)
        {
            // The remainder is the column and the quotient the row. Point 160 is column 1, row 1,
            // at x = z = -202.4.
            float x = i % (GroundSide + 1) * 2.6f - 205, z = i / (GroundSide + 1) * 2.6f - 205;
            positions[i] = new Vector3(x, MathF.Sin(x * 0.1f) + MathF.Cos(z * 0.13f), z);
            // Points in the last column or row start no square; their neighbours would lie in the
            // next row or past the end.
            if (i % (GroundSide + 1) == GroundSide || i / (GroundSide + 1) == GroundSide) continue;
            // Both triangles share the diagonal and wind the same way. Square 0 gives 0, 159, 160
            // and 0, 160, 1.
            indices.AddRange([i, i + GroundSide + 1, i + GroundSide + 2, i, i + GroundSide + 2, i + 1]);
        }
        return new Mesh { Positions = positions, Indices = indices.ToArray() };
    }

    static void Ways()
    {
        var random = new Random(3);
        var floor = new SceneObject("floor") { Layer = Layers.Find("Terrain") };
        floor.AddComponent<BoxCollider>().Size = new Vector3(160, 1, 160);
        for (int i = 0; i < 700; i++)
        {
            var house = new SceneObject("house") { Layer = Layers.Find("Scene1") };
            house.Transform.Position = new Vector3(random.Next(-78, 78), 1.5f, random.Next(-78, 78));
            house.AddComponent<BoxCollider>().Size = new Vector3(random.Next(1, 4), 2, random.Next(1, 4));
        }
        NavMesh mesh = NavBaker.Bake(new Bounds(new Vector3(-80, -1, -80), new Vector3(80, 4, 80)));
        var corners = new List<Vector3>();
        var ends = new List<(Vector3, Vector3)>();
        // Only pairs with a path between them are kept, so the timed rounds hold 500 searches that
        // succeed.
        while (ends.Count < 500)
        {
            Vector3 a = Anywhere(), b = Anywhere();
            if (mesh.FindPath(a, b, corners)) ends.Add((a, b));
        }
        // The result is the mean time of a search in the fastest of ten rounds. The corners list
        // is reused throughout.
        double best = double.MaxValue;
        for (int round = 0; round < 10; round++)
        {
            long start = Stopwatch.GetTimestamp();
            foreach ((Vector3 a, Vector3 b) in ends) mesh.FindPath(a, b, corners);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / ends.Count);
        }
        Ratio.Print("world.way (ms)", best, 0.1);

        // A random spot may lie inside a house, so the point that FindNearest gives is used
        // instead.
        Vector3 Anywhere()
        {
            mesh.FindNearest(new Vector3(random.NextSingle() * 150 - 75, 0, random.NextSingle() * 150 - 75),
                10, out Vector3 point);
            return point;
        }
    }
}
