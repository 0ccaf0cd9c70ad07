/*
 * Keeps a context for each renderer that was active below the visual root when the model was
 * created, and changes colours, shadows, visibility and layers through these. Modifiers are only
 * recorded when added or removed; ApplyMatModifier, the last part of ModelUpdate, then puts the
 * materials back to their authored values and applies the combined set anew. SetupRenderers has to
 * run before the rest, since it fills the context list and finds the blob shadow. Direct calls
 * such as TintAllColor skip the recorded set, so the next change of modifiers wipes what they did.
 */
using System.Globalization;

namespace Kazro.Client.Presentation;

// The model's renderers: colours that others tint and fade while it lives, its shadow, and what mirrors draw of it.
public partial class CommonModel
{
    /// <summary>Renderers whose object's name begins so only throw shadows.</summary>
    const char LowModelMark = '!';
    const string All = "*";
    const float OpaqueAlpha = 0.9f;
    const int FadedQueue = 50;

    static readonly ShaderParameter MainColor = "_Color";

    /// <summary>The colours of one material that modifiers may change, with their authored values.</summary>
    [Authored]
    public sealed class CharacterRendererAux
    {
        /// <summary>
        /// Without the " (Instance)" ending that the renderer's own copy bears; the two are matched
        /// by exact name.
        /// </summary>
        public string matName = "";
        /// <summary>
        /// Paired with colors by index; entries beyond the shorter of the two arrays are ignored.
        /// </summary>
        public string[]? colorNames;
        public Color[]? colors;
    }

    /// <summary>A change to the model's materials that lasts until it is removed; the handle that its maker keeps.</summary>
    public sealed class MatModifier
    {
        public string func = "";
        /// <summary>
        /// A shader property, or "*" with ChangeAlpha for the whole model.
        /// </summary>
        public string name = "";
        public Color color = Color.White;
        public float value;
    }

    public CharacterRendererAux[] rendererAuxData = [];

    /// <summary>
    /// Shared by all models and keyed by the exact text. Rejected text is kept as null, so it is
    /// parsed once too.
    /// </summary>
    static readonly Dictionary<string, MatModifier?> ParsedModifiers = [];

    readonly List<RendererContext> _rendererContexts = [];
    readonly List<MatModifier> _matModifiers = [];
    /// <summary>
    /// Refilled by Combine; holds sums of its own, so the handles that callers keep are not
    /// altered.
    /// </summary>
    readonly List<MatModifier> _combined = [];
    BlobShadow? _blob;
    bool _hasLowModel;
    bool _matModified;
    bool _show = true;

    public bool InShow => _show;

    /// <param name="body">Around the character's controller in the model's space; none without one.</param>
    void SetupRenderers(Transform root, Bounds? body)
    {
        _rendererContexts.Clear();
        _hasLowModel = false;
        foreach (Renderer renderer in root.Object.GetComponentsBelow<Renderer>(inactiveToo: true))
        {
            if (renderer is BlobShadow || !IsOnBelow(renderer.Transform, root)) continue;
            var context = new RendererContext(renderer, rendererAuxData);
            _rendererContexts.Add(context);
            renderer.IsOn = true;
            renderer.ReceivesShadow = false;
            // The controller's box comes first, then the mesh's own bounds, and empty bounds when
            // there is neither.
            if (renderer is SkinnedRenderer skinned) skinned.LocalBounds = body ?? skinned.Mesh?.Bounds ?? Bounds.Empty;
            if (!renderer.Object.Name.StartsWith(LowModelMark)) continue;
            // One such renderer is enough to stop the others from casting shadows in EnableShadow.
            context.lowModel = _hasLowModel = true;
            renderer.CastsShadow = ShadowMode.Only;
        }
        _blob = Object.GetComponent<BlobShadow>() ?? Object.AddComponent<BlobShadow>();
        // BodyBox is twice the controller's radius wide, so a radius of 0.5 gives a size of 1 and
        // a blob of 0.7.
        if (body is { } box) _blob.Radius = box.Size.X / 2 * 1.4f;
    }

    /// <summary>By the objects' own flags: while the model is being created, nothing below it is active yet.</summary>
    static bool IsOnBelow(Transform t, Transform root)
    {
        for (; !ReferenceEquals(t, root); t = t.Parent!)
            if (!t.Object.Active) return false;
        return true;
    }

    /// <summary>
    /// Reads "TintColor _Color #ff8080", "ChangeAlpha _Color 0.5" and the like; none for text that it doesn't accept.
    /// </summary>
    public MatModifier? AddMatModifier(string modifier)
    {
        if (!ParsedModifiers.TryGetValue(modifier, out MatModifier? parsed))
            ParsedModifiers[modifier] = parsed = ParseMatModifier(modifier);
        // A copy for each call, because removal goes by reference: the same text added twice gives
        // two handles that end separately.
        return parsed is null
            ? null
            : Add(new MatModifier { func = parsed.func, name = parsed.name, color = parsed.color, value = parsed.value });
    }

    static MatModifier? ParseMatModifier(string modifier)
    {
        string[] parts = modifier.Split(' ');
        // Two spaces in a row yield an empty fourth part, so such text is refused.
        if (parts.Length != 3) return null;
        var mm = new MatModifier { func = parts[0], name = parts[1] };
        bool accepted = mm.func switch
        {
            "TintColor" or "BlendColor" => Color.TryParseHtml(parts[2], out mm.color),
            "ChangeAlpha" or "AddValue" =>
                float.TryParse(parts[2], NumberStyles.Float, CultureInfo.InvariantCulture, out mm.value),
            _ => false,
        };
        return accepted ? mm : null;
    }

    /// <summary>Fades the whole model.</summary>
    public MatModifier AddAllAlphaMatModifier(float alpha) =>
        Add(new MatModifier { func = "ChangeAlpha", name = All, value = alpha });

    MatModifier Add(MatModifier mm)
    {
        _matModifiers.Add(mm);
        _matModified = true;
        return mm;
    }

    public void RemoveMatModifier(MatModifier mm)
    {
        // A handle that was already removed, or dropped by ResetMatProperty, changes nothing here.
        if (_matModifiers.Remove(mm)) _matModified = true;
    }

    public void ResetMatProperty()
    {
        _matModifiers.Clear();
        foreach (RendererContext context in _rendererContexts) context.Reset();
    }

    /// <summary>At the end of each step: shows the modifiers when their set has changed.</summary>
    void ApplyMatModifier()
    {
        if (!_matModified) return;
        _matModified = false;
        // Needed before applying, since tints keep the alpha they find and would otherwise carry
        // over that of a removed modifier.
        foreach (RendererContext context in _rendererContexts) context.Reset();
        Combine();
        float? all = null;
        foreach (MatModifier mm in _combined)
        {
            // Held back until the others are done. Combine has merged these already, so there is
            // at most one.
            if (mm is { func: "ChangeAlpha", name: All }) { all = mm.value; continue; }
            foreach (RendererContext context in _rendererContexts) context.Apply(mm);
        }
        if (all is { } alpha) ChangeAllAlpha(alpha);
    }

    /// <summary>One for each function and property, in the order in which they first appear.</summary>
    void Combine()
    {
        _combined.Clear();
        foreach (MatModifier mm in _matModifiers)
        {
            MatModifier? sum = null;
            foreach (MatModifier known in _combined)
                if (known.func == mm.func && known.name == mm.name) sum = known;
            // Starts at the neutral value: two ChangeAlpha of 0.5 make 0.25, two AddValue of 0.5
            // make 1. Colours start from white and multiply.
            if (sum is null)
                _combined.Add(sum = new MatModifier { func = mm.func, name = mm.name, value = mm.func == "AddValue" ? 0 : 1 });
            sum.color *= mm.color;
            if (mm.func == "AddValue") sum.value += mm.value;
            else sum.value *= mm.value;
        }
    }

    /// <summary>Tints every colour, each keeping its present alpha.</summary>
    public void TintAllColor(Color tintColor)
    {
        foreach (RendererContext context in _rendererContexts) context.Tint(null, tintColor);
    }

    /// <summary>Fades every colour, each keeping its present tint.</summary>
    public void ChangeAllAlpha(float alpha)
    {
        foreach (RendererContext context in _rendererContexts) context.FadeAll(alpha);
    }

    public void EnableShadow(bool enable)
    {
        foreach (RendererContext context in _rendererContexts)
        {
            // A low model only throws a shadow, so it is switched as a whole. The full model casts
            // one only when there is no low model to do it.
            if (context.lowModel) context.renderer.IsOn = enable;
            else context.renderer.CastsShadow = enable && !_hasLowModel ? ShadowMode.On : ShadowMode.Off;
        }
        if (_blob != null) _blob!.IsOn = enable && _show;
    }

    /// <summary>A hidden model plays no effects either.</summary>
    public void Show(bool show)
    {
        _show = show;
        foreach (RendererContext context in _rendererContexts) context.renderer.IsOn = show;
        if (_blob != null) _blob!.IsOn = show;
    }

    public void SetLayer(int layer)
    {
        // Compares the model's own object alone; when that matches, the renderers are not looked
        // at. Objects below without a listed renderer keep their layer.
        if (Object.Layer == layer) return;
        foreach (RendererContext context in _rendererContexts) context.renderer.Object.Layer = layer;
        Object.Layer = layer;
    }

    /// <summary>Adds what reflections and thrown shadows should draw of this model.</summary>
    public void QueryLowModelRenderer(List<Renderer> renderers)
    {
        // A low model stands in for the full one, so it counts only while at least one full
        // renderer is visible. Without low models, the visible renderers are given themselves.
        if (_hasLowModel && !_rendererContexts.Exists(static context => !context.lowModel && context.renderer.IsVisible)) return;
        foreach (RendererContext context in _rendererContexts)
            if (_hasLowModel ? context.lowModel : context.renderer.IsVisible) renderers.Add(context.renderer);
    }

    /// <summary>As new: no modifiers, with shadow and colliders, shown. Which renderers are on stays as it is.</summary>
    public void ResetRenderers()
    {
        ResetMatProperty();
        EnableShadow(true);
        EnableColliders(true);
        _show = true;
    }

    /// <summary>One renderer with the materials that are its own.</summary>
    sealed class RendererContext
    {
        sealed class MatContext
        {
            public required Material mat;
            public int renderQueue;
            public string[] colorNames = [];
            public Color[] colors = [];
            /// <summary>
            /// Float properties as they were before the first AddValue since the last reset.
            /// </summary>
            public readonly Dictionary<string, float> values = [];

            public void SetColor(int at, Color color)
            {
                ShaderParameter name = colorNames[at];
                mat.SetColor(name, color);
                // A main colour with alpha below 0.9 moves the material 50 places back in the
                // queue; at 0.9 or more it returns to its starting queue.
                if (name == MainColor) mat.RenderQueue = color.A < OpaqueAlpha ? renderQueue + FadedQueue : renderQueue;
            }
        }

        public readonly Renderer renderer;
        public bool lowModel;
        readonly List<MatContext> matContexts = [];

        public RendererContext(Renderer renderer, CharacterRendererAux[] data)
        {
            this.renderer = renderer;
            foreach (Material mat in renderer.OwnMaterials())
            {
                // A material without authored data gets empty lists: colour changes pass it by,
                // but AddValue still reaches it.
                CharacterRendererAux? aux = Array.Find(data, aux => aux.matName + " (Instance)" == mat.Name);
                matContexts.Add(new MatContext
                {
                    mat = mat,
                    renderQueue = mat.RenderQueue,
                    colorNames = aux?.colorNames ?? [],
                    colors = aux?.colors ?? [],
                });
            }
        }

        public void Apply(MatModifier mm)
        {
            switch (mm.func)
            {
                case "TintColor": Tint(mm.name, mm.color); break;
                case "BlendColor":
                    // The colour's alpha is the strength of the blend: white towards red with
                    // alpha 0.25 gives (1, 0.75, 0.75), and the material's present alpha stays.
                    Change(mm.name, mm.color, static (now, authored, to) => Color.Lerp(authored, to, to.A).WithAlpha(now.A));
                    break;
                case "ChangeAlpha":
                    // Scales the authored alpha, so 0.8 with a value of 0.5 becomes 0.4 however
                    // often it is applied.
                    Change(mm.name, mm.value, static (_, authored, alpha) => authored.WithAlpha(authored.A * alpha));
                    break;
                case "AddValue": Offset(mm.name, mm.value); break;
            }
        }

        /// <summary>
        /// Starts from the authored colour, so a second tint replaces the first; this is why
        /// Combine multiplies tints beforehand.
        /// </summary>
        public void Tint(string? name, Color tint) =>
            Change(name, tint, static (now, authored, by) => (by * authored).WithAlpha(now.A));
        /// <summary>
        /// Unlike ChangeAlpha, starts from the present colour, which lets it run last without
        /// losing the tint.
        /// </summary>
        public void FadeAll(float alpha) => Change(null, alpha, static (now, authored, by) => now.WithAlpha(authored.A * by));

        /// <param name="name">None for every listed property.</param>
        void Change<T>(string? name, T by, Func<Color, Color, T, Color> change)
        {
            foreach (MatContext context in matContexts)
                for (int i = 0; i < context.colorNames.Length && i < context.colors.Length; i++)
                    if (name is null || context.colorNames[i] == name)
                        context.SetColor(i, change(context.mat.GetColor(context.colorNames[i]), context.colors[i], by));
        }

        void Offset(string name, float value)
        {
            foreach (MatContext context in matContexts)
            {
                if (!context.mat.Has(name)) continue;
                // The start is read once and kept, so repeated calls don't pile up: 0.2 with an
                // offset of 0.6 is 0.8 each time.
                if (!context.values.TryGetValue(name, out float start)) context.values[name] = start = context.mat.GetFloat(name);
                context.mat.SetFloat(name, start + value);
            }
        }

        public void Reset()
        {
            // Goes through SetColor, so the render queue follows the authored alpha again.
            Change(null, 0, static (_, authored, _) => authored);
            foreach (MatContext context in matContexts)
            {
                foreach ((string name, float start) in context.values) context.mat.SetFloat(name, start);
                // Forgotten once restored, so that the next AddValue reads the start afresh.
                context.values.Clear();
            }
        }
    }
}
