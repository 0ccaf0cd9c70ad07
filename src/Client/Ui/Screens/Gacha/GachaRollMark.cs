namespace Kazro.Client.Ui;

/// <summary>For finding faults: logs the presses on its object and what enters its trigger. No layout has it.</summary>
public sealed class GachaRollMark : Component, IPressHandler, ITriggerHandler
{
    public void OnPress(bool pressed) => Debug.LogError("++++++++++++++++" + pressed);
    public void OnTriggerEnter(Collider other) => Debug.LogError("-----------" + other.Object.Name);
}
