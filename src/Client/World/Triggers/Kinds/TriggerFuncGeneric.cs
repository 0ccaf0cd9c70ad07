namespace Kazro.Client.World;

/// <summary>Leaves it to another component of the trigger's object. Int 0: the mode; text 0: the key.</summary>
public sealed class TriggerFuncGeneric : KeyedTriggerFunc
{
    protected override void Act() => _trigger.Object.SendMessage("Message_TriggerCustom", null, receiverRequired: true);
}
