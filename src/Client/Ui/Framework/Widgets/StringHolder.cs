namespace Kazro.Client.Ui;

/// <summary>A list of texts that belongs to the content.</summary>
public sealed class StringHolder : DataAsset
{
    public string[] content = [];
}
