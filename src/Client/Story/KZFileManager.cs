namespace Kazro.Client.Story;

/// <summary>Gives the behaviour trees their files: text assets, by what follows "Resources/" in a path.</summary>
public sealed class KZFileManager
{
    public const string Extension = ".bson";
    const string Root = "Resources";

    public byte[]? FileOpen(string filePath, string ext)
    {
        if (ext == Extension) filePath += ext;
        try
        {
            int root = filePath.IndexOf(Root, StringComparison.Ordinal);
            if (root < 0) Debug.LogWarning($"TreeFile::Open failed:'{filePath}' should be in /Resources");
            else if (Assets.Load<TextAsset>(filePath[(root + Root.Length + 1)..]) is { } asset) return asset.Bytes;
            else Debug.LogWarning($"TreeFile::Open failed:'{filePath}' not loaded");
        }
        catch (Exception)
        {
            Debug.LogWarning($"TreeFile::Open exception:'{filePath}'");
        }
        return null;
    }
}
