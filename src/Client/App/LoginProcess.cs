namespace Kazro.Client.App;

public static partial class LoginProcess
{
    public static void CreateGateConnect(float delay) { }
    public static void Reset() { }
}
