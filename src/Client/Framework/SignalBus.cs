namespace Kazro.Client.Framework;

/// <summary>Gives every file the process-wide bus by the one word <c>Signals</c>.</summary>
public static class SignalBus
{
    public static SignalManager Signals => Singleton<SignalManager>.Get();
}
