namespace Kazro.Engine;

/// <summary>Measures the widgets that changed in this frame and puts their panels together, before they are drawn.</summary>
static class InterfaceMeasure
{
    public static readonly List<Panel> Panels = [];
    static int _pass;

    /// <summary>Builds meshes without a picture too: for tests and measurements.</summary>
    public static bool AlwaysBuilds;

    public static void MeasureChanged()
    {
        Arrangement.ArrangeWaiting();
        Refresh();
        if (!GameLoop.Platform.HasPicture && !AlwaysBuilds) return;
        GlyphAtlas.BeginFrame();
        int glyphs;
        int tries = 0;
        do
        {
            glyphs = GlyphAtlas.Version;
            for (int i = 0; i < Panels.Count; i++) Update(Panels[i]);
        }
        // The atlas was begun anew: what was put together before that shows other characters now.
        while (glyphs != GlyphAtlas.Version && ++tries < 3);
    }

    static void Update(Panel panel)
    {
        try { panel.Drawing.Update(); }
        catch (Exception e) { panel.LogFailure("drawing", e); }
    }

    /// <summary>Finds what each panel holds now and where that stands.</summary>
    public static void Refresh()
    {
        _pass++;
        for (int i = 0; i < Panels.Count; i++)
            if (Panels[i].Content.Collect()) Panels[i].Drawing.IsStale = true;
        for (int i = 0; i < Panels.Count; i++) Panels[i].Refresh(_pass);
    }

    public static void AllChanged()
    {
        foreach (Panel panel in Panels) panel.Drawing.IsStale = true;
    }

    internal static void Forget() => Panels.Clear();
}
