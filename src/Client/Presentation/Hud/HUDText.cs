namespace Kazro.Client.Presentation;

/// <summary>A stack of labels and pictures that pop up, rise and fade.</summary>
public sealed class HUDText : Component
{
    sealed class Entry
    {
        public float time, stay, offset, scale;
        public Widget? widget;
        public Vector2 size = Vector2.One;
        public bool enlarge;

        public float movementStart => time + stay;
    }

    const int LeastDepth = 20;
    const float PopSpeed = 8, PopStart = 0.8f, PopTop = 1.5f, PopBack = 1.2f;

    [Optional] public SceneObject? Root, KillTips;
    [Optional] public Atlas? SpriteAtlas;
    /// <summary>Seconds before an entry begins to move.</summary>
    public float Duration;
    public float Padding;
    public Curve offsetCurve = Curve.Line(0, 0, 3, 40), alphaCurve = Curve.Line(1, 1, 3, 0);

    readonly List<Entry> mList = [];
    readonly Stack<Entry> mUnused = [];
    int counter;

    public bool Showing => mList.Count > 0;

    public Label? AddLabel(string text, Color color, int fontSize, bool openBBcode)
    {
        if (!IsOn) return null;
        Label label = Create<Label>();
        label.Text = text;
        label.Color = color;
        label.FontSize = fontSize;
        label.HasMarkup = openBBcode;
        label.Overflow = Overflow.Grow;
        return label;
    }

    /// <param name="width">0 for the picture's own, as with the height.</param>
    public Sprite? AddSprite(string spriteName, int width, int height)
    {
        if (!IsOn || SpriteAtlas.OrNull()?.GetSprite(spriteName) is not { } picture) return null;
        Sprite sprite = Create<Sprite>();
        sprite.Source = picture;
        sprite.Pivot = Pivot.Bottom;
        if (width != 0) sprite.Width = width;
        if (height != 0) sprite.Height = height;
        return sprite;
    }

    /// <summary>Takes the first label of that text away, so that it is never visible twice.</summary>
    public bool IsTextVisible(string text)
    {
        if (mList.Find(entry => entry.widget is Label label && label.Text == text) is { } shown) Delete(shown);
        return false;
    }

    protected override void OnDisabled()
    {
        mList.RemoveAll(static entry => entry.widget == null);
        foreach (Entry entry in mList) entry.widget!.IsOn = false;
    }

    protected override void Update()
    {
        float end = MathF.Max(offsetCurve.Keys[^1].Time, alphaCurve.Keys[^1].Time), height = 0;
        for (int i = mList.Count - 1; i >= 0; i--)
        {
            Entry entry = mList[i];
            float t = Hud.Now - entry.movementStart;
            if (t > end || entry.widget == null)
            {
                Delete(entry);
                continue;
            }
            Widget widget = entry.widget!;
            entry.offset = offsetCurve.Evaluate(t);
            widget.Alpha = alphaCurve.Evaluate(t);
            widget.IsOn = true;
            Pop(entry);
            height = MathF.Max(height, entry.offset);
            widget.Transform.LocalScale = new Vector3(entry.size * entry.scale, 1);
            widget.Transform.LocalPosition = new Vector3(0, height, -10);
            height += MathF.Round(widget.Transform.LocalScale.Y + Padding);
        }
    }

    static void Pop(Entry entry)
    {
        entry.scale = entry.enlarge ? entry.scale + PopSpeed * Clock.Delta : MathF.Max(1, entry.scale - PopSpeed * Clock.Delta);
        if (entry.enlarge && entry.scale > PopTop)
        {
            entry.scale = PopBack;
            entry.enlarge = false;
        }
    }

    T Create<T>() where T : Widget, new()
    {
        SceneObject root = Root.OrNull() ?? Object;
        int depth = LeastDepth;
        foreach (Widget other in root.GetComponentsBelow<Widget>()) depth = Math.Max(depth, other.Depth + 1);
        if (!mUnused.TryPop(out Entry? entry))
        {
            entry = new Entry();
            counter++;
        }
        T widget = new SceneObject(Hud.Number(counter), root.Transform) { Layer = root.Layer }.AddComponent<T>();
        widget.Depth = depth;
        widget.Transform.LocalScale = new Vector3(0.01f);
        entry.widget = widget;
        entry.time = Hud.Now;
        entry.stay = Duration;
        entry.offset = 0;
        entry.scale = PopStart;
        entry.enlarge = true;
        // The older ones make room sooner.
        for (int i = 0; i < mList.Count; i++) mList[i].stay -= Duration * (mList.Count - i);
        mList.Add(entry);
        mList.Sort(static (a, b) => a.movementStart.CompareTo(b.movementStart));
        return widget;
    }

    void Delete(Entry ent)
    {
        mList.Remove(ent);
        mUnused.Push(ent);
        if (ent.widget.OrNull()?.Object is { } shown)
        {
            shown.Active = false;
            Objects.Destroy(shown);
        }
        ent.widget = null;
    }
}
