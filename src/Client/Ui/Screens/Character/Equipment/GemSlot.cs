namespace Kazro.Client.Ui;

/// <summary>A place for a gem on the equipment page.</summary>
public sealed class GemSlot : Component
{
    public ItemRareIcon uiScript_rare;
    public SceneObject uiObj_bg, uiObj_add;
    public Sprite uiSprite_icon;
    public Label uiLabel_level;

    /// <summary>What was shown last: another one has just been set.</summary>
    public long Shown { get; set; }

    public void Show(ProtoData_Item? gem)
    {
        GameData_Item? row = gem?.Csv;
        Shown = row is null ? 0 : gem!.itemId;
        uiSprite_icon.Source = UIAtlasMgr.Item?.GetSprite(row?.icon ?? "empty");
        uiLabel_level.Text = row is null ? "" : EquipKinds.LevelText(gem!);
        uiObj_bg.Active = row is not null;
        uiObj_add.Active = row is null;
        uiScript_rare.SetRare(row?.rare ?? -1);
    }
}
