/*
 * Times the animation of fifty figures that blend two clips against plain interpolation of the
 * same keys. Movements makes one set of random clips, which all figures share, and Figure builds a
 * model with forty bones and leaves it in the middle of a blend. Run then advances all models by a
 * sixtieth of a second per frame, while the bare side calls Interpolate once for each figure.
 */
using System.Numerics;
using Kazro.Client.Presentation;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>Moving a city's figures against bare interpolation of the same keys.</summary>
static class ModelBenchmarks
{
    const int Figures = 50, Bones = 40, Frames = 100;
    const float Step = 1 / 60f;

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        AnimationSet set = Movements();
        CommonModel[] figures = [.. Enumerable.Range(0, Figures).Select(_ => Figure(set))];
        // One buffer serves all bare figures, each overwriting the one before; adding up a value
        // from it keeps the result in use.
        var poses = new Quaternion[Bones];
        float time = 0, sum = 0;
        Ratio.Report("world.figures", 3, Move, () =>
        {
            for (int frame = 0; frame < Frames; frame++)
            {
                time += Step;
                for (int i = 0; i < Figures; i++) Interpolate(set.Clips[0], set.Clips[1], time, 0.4f, poses);
                sum += poses[0].W;
            }
        });
        Ratio.ReportAllocation("world.figures.bytes", Move);
        GameLoop.Shutdown();

        void Move()
        {
            for (int frame = 0; frame < Frames; frame++)
                foreach (CommonModel figure in figures) figure.ModelUpdate(Step);
        }
    }

    /// <summary>Each bone's turn between two keys of either clip, and between the clips.</summary>
    static void Interpolate(AnimationClip a, AnimationClip b, float time, float weight, Quaternion[] result)
    {
        (int a0, int a1, float at) = a.At(time, true);
        (int b0, int b1, float bt) = b.At(time, true);
        // Four keys go into each bone: two are blended within each clip, then the two results by
        // weight.
        for (int i = 0; i < result.Length; i++)
            result[i] = Quaternion.Lerp(Between(a.Turns, a0, a1, i, at), Between(b.Turns, b0, b1, i, bt), weight);
    }

    static Quaternion Between(Vector4[] turns, int first, int second, int bone, float t)
    {
        // The keys lie frame after frame with 40 bones in each, so bone 5 of frame 2 is at 2 * 40
        // + 5 = 85. A set with another number of bones would be read wrongly.
        Vector4 from = turns[first * Bones + bone], to = turns[second * Bones + bone];
        return Quaternion.Lerp(new Quaternion(from.X, from.Y, from.Z, from.W), new Quaternion(to.X, to.Y, to.Z, to.W), t);
    }

    static CommonModel Figure(AnimationSet set)
    {
        // The figure stays inactive until clips, bones and action data are in place, so its
        // components do not start half filled.
        var root = new SceneObject("figure") { Active = false };
        CommonModel model = root.AddComponent<CommonModel>();
        var looks = new SceneObject("appearance");
        looks.Transform.SetParent(root.Transform, false);
        AnimationPlayer player = looks.AddComponent<AnimationPlayer>();
        player.Clips = [set];
        player.DefaultClip = "walk";
        player.Bones = new Transform[Bones];
        for (int i = 0; i < Bones; i++)
        {
            player.Bones[i] = new SceneObject("bone" + i).Transform;
            // The bones form a binary tree: 1 and 2 hang on 0, 3 and 4 on 1, and the last, 39, on
            // 19. A parent has a lower number than its children, so it exists before they need it.
            player.Bones[i].SetParent(i == 0 ? looks.Transform : player.Bones[(i - 1) / 2], false);
        }
        model.rootBones = [player.Bones[0]];
        // Each clip gets an entry of the same name, whose forward curve rises from 0 to 1 over the
        // length of the clip.
        model.actionAuxData = [.. set.Clips.Select(static clip => new CommonModel.CharacterActionAux
        {
            actionName = clip.Name,
            rootMotion = true,
            rootCurveZ = Curve.Line(0, 0, clip.Length, 1),
        })];
        root.Active = true;
        model.IsOn = false;
        model.PlayActionNow("walk", true, 0, 0);
        // Walking must already be under way when running begins, or there would be nothing to
        // blend from.
        model.ModelUpdate(Step);
        // It never gets there: two clips run all the time.
        model.PlayActionNow("run", true, 1e9f, 0);
        model.ModelUpdate(Step);
        return model;
    }

    static AnimationSet Movements()
    {
        // A fixed seed makes the same clips in each run. Before scaling to length one, x, y and z
        // stay below 0.3 beside a w of 1, so no turn exceeds about 55 degrees.
        var random = new Random(5);
        return new AnimationSet
        {
            Bones = [.. Enumerable.Range(0, Bones).Select(static i => "bone" + i)],
            Carried = [0],
            Clips = [Clip("walk", 1), Clip("run", 0.7f)]
        };

        AnimationClip Clip(string name, float length)
        {
            // One key more than there are whole intervals, so that the start and the end of the
            // clip both have one.
            int frames = (int)(length * AnimationClip.Rate) + 1;
            return new AnimationClip
            {
                Name = name,
                Length = length,
                Frames = frames,
                Places = new Vector3[frames],
                Events = [new AnimationEvent(0.2f, "RunStop:run_stop"), new AnimationEvent(0.6f, "WalkStop:walk_stop")],
                Turns = [.. Enumerable.Range(0, frames * Bones)
                    .Select(_ => Vector4.Normalize(new Vector4(random.NextSingle() * 0.3f, random.NextSingle() * 0.3f,
                        random.NextSingle() * 0.3f, 1)))],
            };
        }
    }
}
