namespace Kazro.Client.World;

/// <summary>Opens a screen. Int 0: the mode; texts: the screen, the key, the level of an entrance.</summary>
public sealed class TriggerFuncOpenUI : KeyedTriggerFunc
{
    protected override int KeySlot => 1;

    protected override void Act() => WorldUse.OpenScreen(_param.GetString(0), _param.GetString(2));
}
