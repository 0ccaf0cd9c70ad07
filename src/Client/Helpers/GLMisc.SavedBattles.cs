using Kazro.Protocol;

namespace Kazro.Client.Helpers;

// Battles that a server has saved.
public static partial class GLMisc
{
    /// <summary>The file to replay; without one, "saveInfo" in the data folder.</summary>
    public static string? SaveInfoPath { get; set; }

    /// <summary>None when there is no such file.</summary>
    public static GameSaveInfo? GetGameSaveInfo()
    {
        string path = SaveInfoPath ?? Path.Combine(GameLoop.Platform.Folders.Data, "saveInfo");
        return File.Exists(path) ? GameSaveInfo.Parser.ParseFrom(File.ReadAllBytes(path)) : null;
    }

    /// <summary>Every frame from the first to the last that was saved.</summary>
    public static List<FrameInfo> GetFrameInfos(IEnumerable<FrameChunk> frameChunks, long stepTimestamp) =>
        GveReLinkManager.GetFrameInfos(frameChunks, 1,
            frameChunks.SelectMany(static chunk => chunk.Chunks).LastOrDefault()?.FrameId ?? 0, stepTimestamp);
}
