namespace Kazro.Client.Ui;

/// <summary>The stages that a core can be broken through to, a star each, and how many it has reached.</summary>
public sealed class CoreStars : Component
{
    public Grid uiGrid;

    public static int StarOf(ProtoData_Item core) =>
        Math.Max(0, GLMisc.GetEquipCoreLevelData(core.cItemId, core.level)?.breakLevel ?? 0);

    public static int MaxStarOf(ProtoData_Item core) =>
        Math.Min(UIComponent_item.NUMBER_STAR, GLMisc.GetLevelDataOfEquipCore(core.cItemId).LastOrDefault()?.breakLevel ?? 0);

    public void UpdateStar(int star, int maxStar)
    {
        int i = 0;
        foreach (Transform child in uiGrid.Transform.Children)
        {
            child.Object.Active = i < maxStar;
            child.Find("fill")!.Object.Active = i++ < star;
        }
        uiGrid.Arrange();
    }

    /// <summary>Shows the stars of a core around an x of what they lie on.</summary>
    public void ShowAround(ProtoData_Item core, float x)
    {
        UpdateStar(StarOf(core), MaxStarOf(core));
        CharacterPage.Center(Transform, x);
    }
}
