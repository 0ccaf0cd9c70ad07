namespace Kazro.Client.Ui;

/// <summary>
/// What the entry into an activity costs; nothing is shown where it is free. It ends at the right edge of its page.
/// </summary>
public sealed class ActivityCost : Component
{
    const int _CONSUME_RIGHT_X = 773, NoItem = -1;

    public Sprite uiSprite_consumeIcon;
    public ItemTipTrigger uiScript_consumeTip;
    public Label uiLabel_consumeData;

    /// <summary>The item that is shown, -1 for none.</summary>
    public int Show(int itemId, int count)
    {
        uiScript_consumeTip.Reset();
        if (!(Object.Active = Belongings.ShowIcon(uiSprite_consumeIcon, itemId))) return NoItem;
        uiScript_consumeTip.Init(itemId, 0);
        uiLabel_consumeData.Text = LevelLooks.Times(count);
        GLMisc.SetLocalX(Transform, _CONSUME_RIGHT_X - uiLabel_consumeData.Transform.LocalPosition.X - uiLabel_consumeData.Width);
        return itemId;
    }
}
