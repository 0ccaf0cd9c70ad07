namespace Kazro.Desktop;

/// <summary>Shows one figure with all that it can do, or one effect again and again, on a plain floor.</summary>
sealed class Pedestal : Component
{
    const float Pause = 0.5f, EndlessEffect = 3;

    public static bool Show(string kind, SceneObject? template)
    {
        if (template == null) return false;
        if (template!.Layer == Stage.Layer)
        {
            // It belongs between widgets, before nothing.
            Camera behind = new SceneObject("Behind").AddComponent<Camera>();
            behind.Clear = ClearMode.Color;
            behind.ClearColor = new Color(0.1f, 0.14f, 0.22f);
            behind.LayerMask = 0;
            var panel = new SceneObject("Effects");
            panel.AddComponent<Panel>();
            Stage.Show(panel);
            Pedestal flat = panel.AddComponent<Pedestal>();
            flat.BeginTask(flat.Repeat(template, Vector3.Zero));
            return true;
        }
        BuildPlace();
        Pedestal shown = new SceneObject("Pedestal").AddComponent<Pedestal>();
        shown.BeginTask(kind == "model" ? shown.Perform(template) : shown.Repeat(template, new Vector3(0, 0.9f, 0)));
        return true;
    }

    /// <summary>The floor, with a sun and the main camera.</summary>
    public static void BuildPlace()
    {
        Camera camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 1.6f, 5);
        camera.Transform.EulerAngles = new Vector3(7, 180, 0);
        camera.FieldOfView = 36;
        Light sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(38, 145, 0);
        sun.Color = new Color(1, 0.92f, 0.76f);
        sun.Intensity = 0.6f;
        sun.CastsShadow = true;
        MeshRenderer floor = new SceneObject("Floor").AddComponent<MeshRenderer>();
        floor.Mesh = new MeshBuilder().Box(6, 0.1f, 6).Build();
        floor.Transform.Position = new Vector3(0, -0.1f, 0);
        floor.Materials.Add(new Material("World/Lit") { Color = new Color(0.62f, 0.68f, 0.76f) });
    }

    IEnumerator Perform(SceneObject template)
    {
        CommonModel model = Objects.Copy(template, Transform).GetComponent<CommonModel>()!;
        AnimationPlayer player = model.Object.GetComponentBelow<AnimationPlayer>(inactiveToo: true)!;
        while (true)
            foreach (AnimationState clip in player.States)
            {
                Log.Information(clip.Name);
                model.PlayActionNow(clip.Name, clip.Length < 1, 0.15f, 0);
                yield return Wait.Seconds(MathF.Max(1.5f, clip.Length) + Pause);
                model.Transform.LocalPosition = Vector3.Zero;
            }
    }

    /// <summary>What leaves a trail has to move.</summary>
    static IEnumerator Circle(Transform moved, Vector3 place, float seconds)
    {
        for (double end = Clock.GameTime + seconds; Clock.GameTime < end && moved != null;)
        {
            (float sin, float cos) = MathF.SinCos((float)Clock.GameTime * 4);
            moved.LocalPosition = place + new Vector3(cos, 0, sin);
            yield return null;
        }
    }

    IEnumerator Repeat(SceneObject template, Vector3 place)
    {
        while (true)
        {
            SceneObject made = Objects.Copy(template, Transform);
            float life = made.GetComponent<CommonEffect>() is { lifeTime: > 0 } effect ? effect.lifeTime : EndlessEffect;
            made.Transform.LocalPosition = place;
            if (made.GetComponentBelow<Trail>() is not null) yield return BeginTask(Circle(made.Transform, place, life));
            else yield return Wait.Seconds(life + Pause);
            if (made != null) Objects.Destroy(made);
        }
    }
}
