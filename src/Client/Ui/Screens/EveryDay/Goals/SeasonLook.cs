namespace Kazro.Client.Ui;

/// <summary>The pictures that a season brings along, by their places in its list.</summary>
static class SeasonLook
{
    public enum Place
    {
        Day = 1, StepDone = 2, DayAhead = 3, Claim = 4, Page = 5, Step = 6, StepGo = 8,
        StepClaim = 9, StepTitle = 10
    }

    /// <summary>Where the season has no such picture, the widgets keep theirs.</summary>
    public static void Load(int season, Place place, params ReadOnlySpan<TextureWidget> widgets)
    {
        string path = GLMisc.GetBusinessUIList(season)?.ElementAtOrDefault((int)place - 1)?.path ?? "";
        foreach (TextureWidget widget in widgets) UIMgr.LoadUITexture(Name_UI.UI_TaskEveryDay, path, widget, true);
    }
}
