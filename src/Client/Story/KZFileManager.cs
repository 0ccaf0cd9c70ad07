namespace Kazro.Client.Story;

/// <summary>Gives the behaviour trees their files: text assets, by what follows "Resources/" in a path.</summary>
public sealed class KZFileManager
{
    public const string Extension = ".bson";
    const string Root = "Resources";

    public byte[]? FileOpen(string in_filePath, string in_ext)
    {
        if (in_ext == Extension) in_filePath += in_ext;
        try
        {
            int root = in_filePath.IndexOf(Root, StringComparison.Ordinal);
            if (root < 0) Debug.LogWarning($"TreeFile::Open failed:'{in_filePath}' should be in /Resources");
            else if (Assets.Load<TextAsset>(in_filePath[(root + Root.Length + 1)..]) is { } asset) return asset.Bytes;
            else Debug.LogWarning($"TreeFile::Open failed:'{in_filePath}' not loaded");
        }
        catch (Exception)
        {
            Debug.LogWarning($"TreeFile::Open exception:'{in_filePath}'");
        }
        return null;
    }
}
