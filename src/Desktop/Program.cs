using Kazro.Engine;
using Silk.NET.OpenGL;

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
        GameLoop.Platform.Graphics!.ClearColor(0.055f, 0.086f, 0.149f, 1);
        GameLoop.Platform.Graphics!.Clear(ClearBufferMask.ColorBufferBit);
        GameLoop.Run();
        return 0;
    }
}
