namespace Kazro.Engine;

/// <summary>Moves what the interface kit moves by itself, before any component's step: scroll motion, tweens, clips.</summary>
static class InterfaceMotion
{
    public static void Step(float seconds) { }
}
