namespace Kazro.Client.World;

/// <summary>Lets the player form his team for a level. Ints: the mode, the level; text 0: the key.</summary>
public sealed class TriggerFuncEnterLevel : KeyedTriggerFunc
{
    protected override void Act()
    {
        WorldUse.OfferLevel(_param.GetInt(1));
        Listen(false);
    }
}
