namespace Kazro.Client.Ui;

/// <summary>A badge for each rarity, of which one shows.</summary>
public sealed class ItemRareIcon : Component
{
    public SceneObject uiObj_1, uiObj_2, uiObj_3, uiObj_4, uiObj_5, uiObj_6;

    public void SetRare(int in_rare)
    {
        ReadOnlySpan<SceneObject> badges = [uiObj_1, uiObj_2, uiObj_3, uiObj_4, uiObj_5, uiObj_6];
        for (int i = 0; i < badges.Length; i++) badges[i].Active = i + 1 == in_rare;
    }
}
