using Kazro.Engine;

namespace Kazro.Desktop;

static class Program
{
    static int Main()
    {
        try
        {
            GameLoop.Start(new SdlPlatform(new ApplicationFacts("com.kazro.client", "KAZRO", "1.0.0")));
        }
        catch (PlatformException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
        ShapesScene.Load();
        GameLoop.Run();
        return 0;
    }
}
