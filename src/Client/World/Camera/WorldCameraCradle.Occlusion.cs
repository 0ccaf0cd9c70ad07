namespace Kazro.Client.World;

// What stands between the camera and the followed character: it becomes transparent, or the camera comes nearer. An enemy stays
// as he is, since his blows are to be seen coming: there the character shows through him.
public sealed partial class WorldCameraCradle
{
    const float EyeHeight = 1.6f, WaistHeight = 0.9f;
    const float FadedAlpha = 0.3f, FadeTime = 0.05f;
    const float WallDistance = 0.2f;
    const float ShoulderWidth = 0.3f;
    /// <summary>Metres beside the line from the lens to the player in which somebody's side still hides him.</summary>
    const float ShoulderRoom = 0.7f;
    /// <summary>An enemy nearer to the lens than that part of his height would fill the picture.</summary>
    const float LensRoom = 0.9f;
    /// <summary>
    /// So would a head in the street that is nearer than that; the player's own comes so near when a wall pushes the camera onto
    /// him.
    /// </summary>
    const float HeadRoom = 2.1f, OwnHeadRoom = 1;

    static readonly int _occlusionCheckLayer = Layers.Mask("Scene0", "Character0", "Character1", "CharacterSpecial");
    static readonly int _peopleLayer = Layers.Mask("Character0", "Character1", "CharacterSpecial");
    static readonly int _barrierLayer = Layers.Mask("Scene1", "BarrierScene1");
    static readonly ShaderParameter MainColor = "_Color";

    sealed class OccludedModelParam
    {
        public CommonModel.MatModifier? matModifier;
        public float alpha = 1;
    }

    sealed class OccludedSceneParam
    {
        public Material[] sharedMaterials = [];
        public Material[] materials = [];
        public float alpha = 1;
    }

    readonly DrawList _throughOthers = new();
    readonly List<Renderer> _figure = [];
    Material? _silhouette;
    readonly List<RayHit> _hits = [];
    Dictionary<CommonModel, OccludedModelParam> _occlussionModel = [], _occlussionModelLast = [];
    Dictionary<Renderer, OccludedSceneParam> _occlussionScene = [], _occlussionSceneLast = [];
    Shader? _replacedShader;
    bool _occlusionInUpdate;
    Action<float>? _showOccluded;
    Action? _endFade;

    void FindReplacedShader()
    {
        _replacedShader = Shader.Find("KZ/Ext/TransparentDiffuse");
        if (_replacedShader == null) Debug.LogError("Lack of Replace shader");
    }

    // The router's place is free; on its smooth way there the cradle may still cut a corner.
    void KeepOutOfWalls(CommonModel model)
    {
        Vector3 eye = model.CachedTrans.Position + new Vector3(0, EyeHeight, 0), way = CameraCradle.Position - eye;
        if (Physics.Ray(eye, way, Exact.Length(way) + WallDistance, _barrierLayer, out RayHit hit))
            CameraCradle.Position = eye + Exact.Normalize(way) * MathF.Max(0, hit.Distance - WallDistance);
    }

    /// <summary>Trees, posts and walls give way to the sight of the character, but not in the pictures of a story.</summary>
    void OpenScenery()
    {
        if (MainCamera is not { } camera) return;
        bool follows = target != null && target!.Object.Active && camera.Transform.Parent == CameraCradle;
        camera.LooksAt = follows ? target!.Position + new Vector3(0, WaistHeight, 0) : null;
    }

    void CheckOcclusion()
    {
        if (target == null || _occlusionInUpdate || MainCamera is not { } camera) return;
        Vector3 origin = target!.Position + new Vector3(0, EyeHeight, 0), way = camera.Transform.Position - origin;
        (_occlussionModel, _occlussionModelLast) = (_occlussionModelLast, _occlussionModel);
        (_occlussionScene, _occlussionSceneLast) = (_occlussionSceneLast, _occlussionScene);
        Vector3 aside = Exact.Normalize(new Vector3(way.Z, 0, -way.X)) * ShoulderWidth;
        Look(origin, way, _occlusionCheckLayer);
        // People hide the player also when they stand a little beside the line.
        Look(origin + aside, way, _peopleLayer);
        Look(origin - aside, way, _peopleLayer);
        FadeAtTheLens(camera.Transform);
        RestoreLast();
        // Also without anything to fade: its end is when to look again.
        _occlusionInUpdate = true;
        SmoothUpdator.Create(1, FadedAlpha, FadeTime, _showOccluded ??= ShowOccluded, _endFade ??= EndFade, true);
    }

    void Look(Vector3 from, Vector3 way, int layers)
    {
        // Nothing hides one who has left the stage, least of all his double in the pose of victory.
        if (!target!.Object.Active) return;
        Physics.RayAll(from, way, Exact.Length(way), layers, _hits);
        foreach (RayHit hit in _hits)
        {
            if (hit.Collider.GetComponentAbove<CommonModel>() is not { } model) AddScenery(hit.Collider.Object);
            else if (model != target.ActiveModel
                && model.Object.GetComponentAbove<Character>()?.Trait.Check(TagEnum.Hostile) != true)
            {
                AddModel(model);
            }
        }
    }

    void FadeAtTheLens(Transform camera)
    {
        Vector3 lens = camera.Position;
        // A story that has taken the camera looks over his shoulder.
        bool isStreet = !Singleton<DCombatManager>.Valid() && camera.Parent == CameraCradle;
        IReadOnlyList<Character> characters = Hud.Characters;
        for (int i = 0; i < characters.Count; i++)
        {
            Character one = characters[i];
            if (one.ActiveModel is not { } model) continue;
            if (one.Trait.Check(TagEnum.Hostile))
            {
                if (one.Distance(lens) < (model["v_hud"].Position.Y - one.Position.Y) * LensRoom) AddModel(model);
                continue;
            }
            float headRoom = one == target ? OwnHeadRoom : HeadRoom;
            if (isStreet && Vector3.Distance(one.Position + new Vector3(0, EyeHeight, 0), lens) < headRoom) AddModel(model);
        }
    }

    /// <summary>In a fight, the player's character is drawn once more where an enemy hides it.</summary>
    void ShowThroughOthers()
    {
        _throughOthers.Clear();
        if (!Singleton<DCombatManager>.Valid() || MainCamera is not { } camera) return;
        if (target.OrNull() is not { Active: true, ActiveModel: { InShow: true } model }) return;
        // Only then: a long weapon would show through the one who swings it.
        if (!IsBehindAnEnemy(camera.Transform.Position)) return;
        if (!camera.Inserted.Contains((DrawPoint.AfterOpaque, _throughOthers)))
            camera.Inserted.Add((DrawPoint.AfterOpaque, _throughOthers));
        _silhouette ??= new Material("World/Behind");
        _figure.Clear();
        model.QueryLowModelRenderer(_figure);
        foreach (Renderer part in _figure) _throughOthers.Draw(part, _silhouette);
    }

    bool IsBehindAnEnemy(Vector3 lens)
    {
        Vector3 way = (target!.Position - lens) with { Y = 0 };
        float distance = way.Length();
        IReadOnlyList<Character> characters = Hud.Characters;
        for (int i = 0; i < characters.Count; i++)
        {
            if (characters[i] is not { ActiveModel: { } model } one || !one.Trait.Check(TagEnum.Hostile)) continue;
            Vector3 place = one.Position - lens;
            float aside = MathF.Abs(place.X * way.Z - place.Z * way.X) / distance;
            float reach = (model["v_hud"].Position.Y - one.Position.Y) / 2 + ShoulderRoom;
            if (aside < reach && Vector3.Dot(place, way) < distance * distance) return true;
        }
        return false;
    }

    void EndFade()
    {
        _occlusionInUpdate = false;
        if (this.IsAlive()) CheckOcclusion();
    }

    void AddModel(CommonModel model)
    {
        if (_occlussionModel.ContainsKey(model)) return;
        _occlussionModelLast.Remove(model, out OccludedModelParam? known);
        _occlussionModel[model] = known ?? new OccludedModelParam();
    }

    void AddScenery(SceneObject scenery)
    {
        foreach (Renderer renderer in scenery.GetComponentsBelow<Renderer>())
        {
            if (_occlussionScene.ContainsKey(renderer)) continue;
            if (!_occlussionSceneLast.Remove(renderer, out OccludedSceneParam? known))
            {
                known = new OccludedSceneParam
                {
                    sharedMaterials = [.. renderer.Materials],
                    materials = [.. renderer.Materials.Select(MakeSeeThrough)],
                };
                Show(renderer, known.materials);
            }
            _occlussionScene[renderer] = known;
        }
    }

    Material MakeSeeThrough(Material shared) => new(shared) { Shader = _replacedShader.OrNull() ?? shared.Shader };

    static void Show(Renderer renderer, Material[] materials)
    {
        renderer.Materials.Clear();
        renderer.Materials.AddRange(materials);
    }

    void RestoreLast()
    {
        foreach ((CommonModel model, OccludedModelParam param) in _occlussionModelLast)
            if (model != null && param.matModifier is not null) model.RemoveMatModifier(param.matModifier);
        foreach ((Renderer renderer, OccludedSceneParam param) in _occlussionSceneLast)
        {
            if (renderer != null) Show(renderer, param.sharedMaterials);
            foreach (Material material in param.materials) Objects.DestroyNow(material);
        }
        _occlussionModelLast.Clear();
        _occlussionSceneLast.Clear();
    }

    void RestoreAll()
    {
        RestoreLast();
        (_occlussionModel, _occlussionModelLast) = (_occlussionModelLast, _occlussionModel);
        (_occlussionScene, _occlussionSceneLast) = (_occlussionSceneLast, _occlussionScene);
        RestoreLast();
    }

    void ShowOccluded(float alpha)
    {
        foreach ((CommonModel model, OccludedModelParam param) in _occlussionModel)
        {
            if (alpha >= param.alpha || model == null) continue;
            param.alpha = alpha;
            if (param.matModifier is not null) model.RemoveMatModifier(param.matModifier);
            param.matModifier = model.AddAllAlphaMatModifier(alpha);
        }
        foreach (OccludedSceneParam param in _occlussionScene.Values)
        {
            if (alpha >= param.alpha) continue;
            param.alpha = alpha;
            foreach (Material material in param.materials)
                material.SetColor(MainColor, material.GetColor(MainColor).WithAlpha(alpha));
        }
    }
}
