namespace Kazro.Client.World;

/// <summary>Wires a scene: waits for one kind of event, and answers by switching objects or setting off a trigger.</summary>
public sealed class WorldReceiver : ReceiverBase
{
    public WorldTrigger.Param eventParam = new();
    /// <summary>The class of the answer, without "ResponseFunc".</summary>
    public string responseName = "";
    public WorldTrigger.Param responseParam = new();

    ReceiverFunc? _func;

    protected override void OnEnabled()
    {
        _func = Take(eventParam, responseName, responseParam);
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        GiveBack(_func);
        _func = null;
    }

    protected override void Update() => _func?.Update();

    protected override void OnTrigger() => _func?.Response(null);

    protected override void OnGroupEmpty(string code)
    {
        if (eventParam.GetString(0).Contains(code)) _func?.Response(code);
    }
}
