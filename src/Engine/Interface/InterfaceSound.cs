namespace Kazro.Engine;

/// <summary>What the interface can be heard doing.</summary>
public enum InterfaceSound { None, Press, Open, Close, Refuse, Reward }

/// <summary>The one place where the interface asks for sounds; the game plays them.</summary>
public static class InterfaceSounds
{
    public static event Action<InterfaceSound>? Wanted;
    public static void Want(InterfaceSound sound)
    {
        if (sound != InterfaceSound.None) Notify.All("interface sound", Wanted, sound);
    }

    internal static void Forget() => Wanted = null;
}
