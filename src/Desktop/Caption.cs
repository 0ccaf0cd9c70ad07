using System.Numerics;
using Kazro.Engine;

namespace Kazro.Desktop;

/// <summary>A line over the engine's own scene, in the scripts that the game is written in, with the frame rate.</summary>
sealed class Caption : Component
{
    Label _rate = null!;
    int _frames;
    double _since;

    public static void Show()
    {
        SceneObject place = new("Caption");
        place.AddComponent<Panel>();
        Stage.Show(place);
        Write(place, "The engine's own scene · 水辺の広場 · 水边的广场", 36, 48);
        place.AddComponent<Caption>()._rate = Write(place, "", 28, 104);
    }

    static Label Write(SceneObject place, string text, float size, float fromTop)
    {
        SceneObject line = new("Line", place.Transform) { Layer = place.Layer };
        Anchor anchor = line.AddComponent<Anchor>();
        anchor.To = Pivot.TopLeft;
        anchor.Offset = new Vector2(48, -fromTop);
        Label label = line.AddComponent<Label>();
        label.Pivot = Pivot.TopLeft;
        label.FontSize = size;
        label.OutlineColor = new Color(0.055f, 0.086f, 0.149f);
        label.OutlineWidth = 2;
        label.Text = text;
        anchor.Place();
        return label;
    }

    protected override void Update()
    {
        _frames++;
        double now = Clock.RealTime;
        if (now - _since < 0.5) return;
        _rate.Text = $"{_frames / (now - _since):0} frames a second";
        _frames = 0;
        _since = now;
    }
}
