/*
 * Measures the interface kit at rest, after a change to one label, with new label texts, with
 * characters not yet drawn, and while scrolling lists of different length. Run sets up one camera
 * and one root, which the measurements share through _root, and then takes them in turn. Still,
 * NewLabels and NewCharacters destroy their panels so that the next one starts without them; the
 * lists stay until shutdown. InterfaceMeasure.AlwaysBuilds is a static switch, on for the whole
 * run and put back at its end.
 */
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>
/// What the interface kit costs, against bare code that shows the same. Drawing is compared only where there is a display.
/// </summary>
public static class InterfaceBenchmarks
{
    const int Frames = 10;
    /// <summary>
    /// Has 42 characters; NewLabels and ByHand take the first 40, so it must not become shorter
    /// than that.
    /// </summary>
    const string Known = "The quick brown fox jumps over 13 lazy dog";

    static SceneObject _root = null!;

    public static void Run()
    {
        Display.Start();
        InterfaceMeasure.AlwaysBuilds = true;
        // The camera gets its values before it joins the scene. Its mask has only bit 8 set, which
        // matches the root's layer 8.
        var camera = new Camera
        {
            IsOrthographic = true,
            OrthographicSize = 1,
            Near = -10,
            Far = 10,
            Depth = 50,
            LayerMask = 1 << 8,
            Clear = ClearMode.Color,
        };
        new SceneObject("Camera").Add(camera);
        _root = new SceneObject("UI") { Layer = 8 };
        _root.AddComponent<InterfaceRoot>();
        Still();
        NewLabels();
        NewCharacters();
        LongList();
        InterfaceMeasure.AlwaysBuilds = false;
        GameLoop.Shutdown();
    }

    static T Add<T>(Transform parent, float x, float y) where T : Component, new()
    {
        var o = new SceneObject("o", parent);
        o.Transform.LocalPosition = new Vector3(x, y, 0);
        return o.AddComponent<T>();
    }

    static SceneObject AddPanel(int depth)
    {
        var o = new SceneObject("panel", _root.Transform);
        o.AddComponent<Panel>().Depth = depth;
        return o;
    }

    /// <summary>Nothing changes: the kit may hardly be noticed beside the drawing of its meshes.</summary>
    static void Still()
    {
        // 64 bytes are 4 by 4 pixels of four bytes each.
        Texture texture = new(4, 4, TextureFormat.Rgba8, [.. Enumerable.Repeat((byte)200, 64)]);
        var sprite = new AtlasSprite("s", texture, new Rect(0, 0, 4, 4));
        List<SceneObject> panels = [];
        // Together 2,000 sprites with hit boxes and 300 labels. The sprites of a panel form a ten
        // by ten grid from -200 to 160.
        for (int p = 0; p < 20; p++)
        {
            SceneObject panel = AddPanel(p);
            panels.Add(panel);
            for (int i = 0; i < 100; i++)
            {
                Sprite s = Add<Sprite>(panel.Transform, i % 10 * 40 - 200, i / 10 * 40 - 200);
                s.Source = sprite;
                s.Size = new Vector2(8, 8);
                s.Object.AddComponent<HitBox>();
            }
            for (int i = 0; i < 15; i++) Add<Label>(panel.Transform, i * 20 - 300, p * 30 - 300).Text = Known;
        }
        // The panels must have built their meshes before these are taken over below.
        for (int i = 0; i < 60; i++) GameLoop.RunFrame();

        // The same meshes, drawn by renderers that know nothing of widgets.
        var bare = new SceneObject("bare");
        foreach (SceneObject panel in panels)
            foreach (PanelPart part in panel.GetComponent<Panel>()!.Drawing.Parts)
            {
                var copy = new SceneObject("mesh", bare.Transform) { Layer = 8 };
                // The copies do not hang below the root, so they need its scale to come out at the
                // same size.
                copy.Transform.LocalScale = _root.Transform.LocalScale;
                // The mesh itself is shared with the panel; just the list of materials is new.
                copy.Add(new MeshRenderer { Mesh = part.Mesh, Materials = [.. part.Materials], Order = part.Order });
            }
        // Shows either the kit's panels or the bare copies: the root is flipped and the copies
        // take the opposite state. The frames afterwards let the switch settle before anything is
        // timed.
        void TakeTurns()
        {
            _root.Active = !_root.Active;
            bare.Active = !_root.Active;
            for (int i = 0; i < 5; i++) GameLoop.RunFrame();
        }
        TakeTurns();
        // Both sides run the same delegate, and what it measures depends on which tree is active.
        // A turn too many or too few would swap the two.
        Ratio.Report("interface.still", 1.3, RunFrames, RunFrames, TakeTurns);
        TakeTurns();
        Ratio.ReportAllocation("interface.still.bytes", RunFrames);

        // Adds up the builds of all twenty panels. One changed label should lead to a single
        // build, that of its own panel, so the difference is held against 1.
        int Built() => panels.Sum(static panel => panel.GetComponent<Panel>()!.Drawing.BuildCount);
        int before = Built();
        panels[0].GetComponentBelow<Label>()!.Text = "changed";
        GameLoop.RunFrame();
        Ratio.Print("interface.change (panels)", Built() - before, 1);
        foreach (SceneObject panel in panels) Objects.DestroyNow(panel);
        Objects.DestroyNow(bare);
    }

    static void RunFrames()
    {
        for (int i = 0; i < Frames; i++) GameLoop.RunFrame();
    }

    static void NewLabels()
    {
        SceneObject panel = AddPanel(0);
        // 300 labels of 40 characters with four corners each make 48,000 vertices. They are
        // allocated here so that ByHand only fills them.
        var positions = new Vector3[300 * 40 * 4];
        var uvs = new Vector2[positions.Length];
        var colors = new uint[positions.Length];
        // 28 * 360 / 1080 is about 9.33; 360 is the window height that Display.Start uses by
        // default.
        Strike strike = GlyphAtlas.StrikeFor(28 * 360 / 1080f, false, 0);
        var glyphs = new Dictionary<char, Letter>();
        foreach (char c in Known)
        {
            // A negative result of Find is raised to 0, so the first glyph stands in and the index
            // stays valid.
            Glyph glyph = GlyphAtlas.Glyphs[Math.Max(0, strike.Find(c, 0))];
            glyphs[c] = new Letter(glyph.Box[0], glyph.Box[1], glyph.Box[2], glyph.Box[3], glyph.Place[0], glyph.Place[1],
                glyph.Place[2], glyph.Place[3], Fonts.Advance(c, false) * 28);
        }
        // Making the objects is the engine's affair, and measured there.
        var labels = new Label[300];
        // Replaces all labels by new ones that have not yet been given the text, so that setting
        // it is a real change in each round. Report gets this as a separate delegate from the two
        // it compares.
        void MakeLabels()
        {
            Empty(panel);
            for (int i = 0; i < labels.Length; i++) labels[i] = Add<Label>(panel.Transform, i % 10 * 60 - 300, i / 10 * 20 - 300);
        }
        string text = Known[..40];
        MakeLabels();
        Ratio.Report("interface.labels", 3, () =>
        {
            foreach (Label label in labels) label.Text = text;
            InterfaceMeasure.MeasureChanged();
        }, () => ByHand(glyphs, positions, uvs, colors), MakeLabels);
        Objects.DestroyNow(panel);
    }

    /// <summary>
    /// Takes the first child until none is left. This ends only because DestroyNow removes the
    /// child from the list at once.
    /// </summary>
    static void Empty(SceneObject o)
    {
        while (o.Transform.Children.Count > 0) Objects.DestroyNow(o.Transform.Children[0]);
    }

    /// <summary>What somebody writes who wants nothing but characters in a row: a dictionary and a loop.</summary>
    static void ByHand(Dictionary<char, Letter> glyphs, Vector3[] positions, Vector2[] uvs, uint[] colors)
    {
        int at = 0;
        for (int label = 0; label < 300; label++)
        {
            // The same places as in MakeLabels: ten labels to a row, 60 apart, with rows 20 apart.
            float x = label % 10 * 60 - 300, y = label / 10 * 20 - 300;
            foreach (char c in Known.AsSpan(0, 40))
            {
                // The reference saves copying nine floats. It would be a null reference for an
                // unknown character, but glyphs was filled from all of Known.
                ref Letter letter = ref CollectionsMarshal.GetValueRefOrNullRef(glyphs, c);
                float left = x + letter.Left, low = y + letter.Low, right = x + letter.Right, high = y + letter.High;
                // The corners go lower left, upper left, upper right, lower right, and the texture
                // coordinates below must keep that order.
                positions[at] = new Vector3(left, low, 0);
                positions[at + 1] = new Vector3(left, high, 0);
                positions[at + 2] = new Vector3(right, high, 0);
                positions[at + 3] = new Vector3(right, low, 0);
                uvs[at] = new Vector2(letter.U0, letter.V0);
                uvs[at + 1] = new Vector2(letter.U0, letter.V1);
                uvs[at + 2] = new Vector2(letter.U1, letter.V1);
                uvs[at + 3] = new Vector2(letter.U1, letter.V0);
                for (int i = 0; i < 4; i++) colors[at + i] = 0xFFFFFFFF;
                at += 4;
                x += letter.Advance;
            }
        }
    }

    readonly record struct Letter(float Left, float Low, float Right, float High, float U0, float V0,
        float U1, float V1, float Advance);

    /// <summary>Characters that were never drawn come a few at a time, however many are wanted.</summary>
    static void NewCharacters()
    {
        SceneObject panel = AddPanel(0);
        double best = double.MaxValue;
        // The slowest pass of a round shows the worst hitch, and the smallest of five such values
        // leaves out disturbances from the machine.
        for (int round = 0; round < 5; round++)
        {
            double longest = 0;
            for (int line = 0; line < 100; line++)
            {
                // A round uses 100 * 30 = 3000 characters and the next one starts 3000 further on,
                // so none comes twice. The last is 0x8897, which still fits into one char.
                Add<Label>(panel.Transform, 0,
                    line * 5 - 250).Text =
                        new string([.. Enumerable.Range(0x4E00 + round * 3000 + line * 30, 30).Select(static c => (char)c)]);
            }
            for (int frame = 0; frame < 60; frame++)
            {
                double spent = Time(InterfaceMeasure.MeasureChanged);
                // The first pass is left out because it also meets the hundred new labels
                // themselves.
                if (frame > 0) longest = Math.Max(longest, spent);
            }
            best = Math.Min(best, longest);
            Empty(panel);
        }
        Ratio.Print("interface.characters (ms)", best, 4);
        Objects.DestroyNow(panel);
    }

    /// <summary>
    /// Scrolls 50 and 10,000 rows by the same way. If the cost follows the rows in view and not the
    /// length of the list, the two times stay close.
    /// </summary>
    static void LongList()
    {
        ScrollView few = AddList(50), many = AddList(10_000);
        SceneObject fewRows = few.Transform.Parent!.Object, manyRows = many.Transform.Parent!.Object;
        void TakeTurns()
        {
            // Both lists start hidden, so the first turn shows the short one, and from then on
            // exactly one is active.
            fewRows.Active = !fewRows.Active;
            manyRows.Active = !fewRows.Active;
            for (int i = 0; i < 10; i++) GameLoop.RunFrame();
        }
        TakeTurns();
        Ratio.Report("interface.list", 1.3, () => Scroll(many), () => Scroll(few), TakeTurns);
    }

    static ScrollView AddList(int rows)
    {
        var frame = new SceneObject("list", _root.Transform);
        var view = new SceneObject("view", frame.Transform).AddComponent<ScrollView>();
        // With cells 100 high, a region of 800 shows about eight rows, however many the list has.
        view.Panel.ClipRegion = new Vector4(0, 0, 800, 800);
        Grid grid = Add<Grid>(view.Transform, -400, 400);
        grid.Cell = new Vector2(800, 100);
        grid.Columns = 1;
        var texture = new Texture(4, 4, TextureFormat.Rgba8, new byte[64]);
        for (int i = 0; i < rows; i++)
        {
            TextureWidget row = Add<TextureWidget>(grid.Transform, 0, 0);
            row.Texture = texture;
            row.Size = new Vector2(800, 96);
            row.Object.AddComponent<HitBox>();
            Add<Label>(row.Transform, -200, 0).Text = "Player";
            Add<Label>(row.Transform, 200, 0).Text = "Level 12";
        }
        // Hidden until TakeTurns shows it, or the two lists would be drawn together.
        frame.Active = false;
        return view;
    }

    /// <summary>
    /// Starts from the same position each time and moves 100 * 35 = 3,500 units. Even the short
    /// list, 5,000 high with 800 in view, has 4,200 to scroll, so it does not reach its end.
    /// </summary>
    static void Scroll(ScrollView view)
    {
        view.ResetPosition();
        for (int i = 0; i < 100; i++)
        {
            view.MoveBy(new Vector2(0, 35));
            GameLoop.RunFrame();
        }
    }

    static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
