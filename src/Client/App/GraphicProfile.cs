namespace Kazro.Client.App;

/// <summary>Which graphics tier suits which graphics device.</summary>
public sealed class GraphicProfile : DataAsset
{
    public enum Level { Unknown, Level0, Level1, Level2, Level3, Level4 }

    /// <summary>Scene that shows what a tier looks like.</summary>
    public string graphicLevelPreview = "";
    public string[] ultraHighEndGPUModes = [];
    public string[] highEndGPUModes = [];
    public string[] midEndGPUModes = [];
    public string[] lowEndGPUModes = [];
}
