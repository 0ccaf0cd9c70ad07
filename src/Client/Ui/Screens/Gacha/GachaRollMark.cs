namespace Kazro.Client.Ui;

/// <summary>For finding faults: logs the presses on its object and what enters its trigger. No layout has it.</summary>
public sealed class GachaRollMark : Component, IPressHandler
{
    protected override void OnCreated()
    {
        if (GetComponent<Collider>() is { } trigger)
            trigger.Entered += static (_, other) => Debug.LogError("-----------" + other.Object.Name);
    }

    public void OnPress(bool pressed) => Debug.LogError("++++++++++++++++" + pressed);
}
