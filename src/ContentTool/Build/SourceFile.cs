namespace Kazro.ContentTool;

/// <summary>An authored file. <paramref name="Path"/> is below the content folder, with "/".</summary>
sealed record SourceFile(string Path, string FullPath, long Size)
{
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public Stream Open() => File.OpenRead(FullPath);
    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);
    public string ReadText() => File.ReadAllText(FullPath);

    public static List<SourceFile> All(string folder)
    {
        if (!Directory.Exists(folder)) throw new ContentFault(folder, 0, "there is no such folder");
        var files = new List<SourceFile>();
        foreach (FileInfo file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
        {
            string path = System.IO.Path.GetRelativePath(folder, file.FullName).Replace('\\', '/');
            if (!path.Split('/').Any(static part => part.StartsWith('.')))
                files.Add(new SourceFile(path, file.FullName, file.Length));
        }
        files.Sort(static (a, b) => string.CompareOrdinal(a.Path, b.Path));
        return files;
    }
}
