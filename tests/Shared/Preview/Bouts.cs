using Kazro.Client.Battle;
using Kazro.Desktop;
using Kazro.Engine;

namespace Kazro.Tests;

/// <summary>The actor preview for those who run the frames themselves.</summary>
static class Bouts
{
    extension(Bout)
    {
        /// <summary>Stages the cast, running frames until it stands.</summary>
        public static void StageNow(PreviewCast cast)
        {
            const int MostFrames = 100_000;
            Bout.Stage(cast);
            for (int frames = 0; !Bout.IsReady; frames++)
            {
                if (frames > MostFrames) throw new InvalidOperationException("The actor preview doesn't load.");
                GameLoop.RunFrame();
            }
        }
    }
}
