using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Kazro.ContentTool;

/// <summary>Builds what changed, holds all files against each other, and packs the bundles.</summary>
sealed class ContentBuild(string content, string target, IReadOnlyList<Builder> builders)
{
    readonly ConcurrentBag<string> _faults = [];
    int _built;

    /// <summary>What is wrong, each with file, line and reason, in order.</summary>
    public List<string> Faults { get; private set; } = [];

    /// <summary>The folder of the game's code, whose keys of texts are checked too; none checks none.</summary>
    public string? Code { get; init; }

    /// <summary>How many jobs were done anew.</summary>
    public int Built => _built;

    /// <summary>The tables with the number of their rows.</summary>
    public List<KeyValuePair<string, int>> Tables { get; private set; } = [];

    /// <summary>True when the content is right. Bundles are written only then, and only when asked for.</summary>
    public bool Run(bool writes)
    {
        List<SourceFile> files = SourceFile.All(content);
        List<Job> jobs = FindJobs(files);
        bool isWhole = _faults.IsEmpty;
        var outputs = new Output?[jobs.Count];
        Parallel.For(0, jobs.Count, i => outputs[i] = Finish(jobs[i]));
        // A file that wasn't read gives nothing, and others would seem wrong for it.
        if (isWhole && !outputs.Contains(null))
        {
            Compare(outputs!);
            CheckAcross(files, outputs!);
        }
        if (_faults.IsEmpty && writes)
            foreach (string fault in new BundleSet(target).Write(outputs.SelectMany(static output => output!.Assets)))
                _faults.Add(fault);
        Tables = CountRows(outputs);
        Tidy();
        Faults = [.. _faults.Distinct().Order(StringComparer.Ordinal)];
        return Faults.Count == 0;
    }

    List<Job> FindJobs(List<SourceFile> files)
    {
        var jobs = new List<Job>();
        foreach (Builder builder in builders)
        {
            List<SourceFile> own = files.FindAll(builder.Takes);
            try
            {
                if (own.Count > 0) jobs.AddRange(builder.Jobs(own, files));
            }
            catch (ContentFault fault) { _faults.Add(fault.Message); }
        }
        foreach (SourceFile file in files)
            if (file.Path != Palette.File && !builders.Any(builder => builder.Takes(file)))
                _faults.Add($"{file.Path}: nothing is made of such files in this folder");
        return jobs;
    }

    Output? Finish(Job job)
    {
        string key = KeyOf(job), saved = Path.Combine(Cache, $"{job.Name.Replace('/', '.')}.{key[..16]}");
        try
        {
            if (Output.Load(saved, key) is { } known) return known;
            var output = new Output();
            job.Builder.Build(job, output);
            Interlocked.Increment(ref _built);
            foreach (string fault in output.Notes.Faults) Report(job, fault);
            if (output.Notes.Faults.Count == 0) Keep(output, saved, key);
            return output;
        }
        catch (ContentFault fault) { Report(job, fault.Message); }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or ArgumentException)
        {
            _faults.Add($"{job.Name}: {e.Message}");
        }
        return null;
    }

    // Without room for it the next build only takes longer.
    static void Keep(Output output, string file, string key)
    {
        try { output.Save(file, key); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    // A template's line says little without the file that used it.
    void Report(Job job, string fault)
    {
        bool isElsewhere = job.Builder is ObjectBuilder && !fault.StartsWith(job.File.Path, StringComparison.Ordinal);
        _faults.Add(isElsewhere ? $"{fault} (in {job.Name})" : fault);
    }

    /// <summary>
    /// Finished parts of all builds on this machine: what was made once from the same files is never made again.
    /// </summary>
    static readonly string Cache = Path.Combine(
        Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } given
            ? given
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache"), "kazro-content");

    const long MostKept = 2L << 30;

    static string KeyOf(Job job)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(job.Builder.Version + job.InPlaceOfTemplates));
        foreach (SourceFile file in job.Files)
        {
            if (job.InPlaceOfTemplates is not null && file.Path.StartsWith("templates/", StringComparison.Ordinal)) continue;
            hash.AppendData(Encoding.UTF8.GetBytes($"|{file.Path} {file.Size}|"));
            hash.AppendData(file.ReadBytes());
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Lets go the parts that no build has asked for the longest.</summary>
    static void Tidy()
    {
        if (!Directory.Exists(Cache)) return;
        long size = 0;
        try
        {
            foreach (FileInfo file in new DirectoryInfo(Cache).EnumerateFiles()
                .OrderByDescending(static file => file.LastAccessTimeUtc))
            {
                if ((size += file.Length) > MostKept) file.Delete();
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }  // another build tidies too
    }

    static List<KeyValuePair<string, int>> CountRows(Output?[] outputs)
    {
        const string Folder = "Bytes/";
        Dictionary<string, int> rows = outputs.SelectMany(static output => output?.Notes.Given ?? [])
            .CountBy(static name => name.Kind).ToDictionary();
        return [.. outputs.SelectMany(static output => output?.Assets ?? [])
            .Where(static asset => asset.Path.StartsWith(Folder, StringComparison.Ordinal))
            .Select(static asset => asset.Path[Folder.Length..]).Order(StringComparer.Ordinal)
            .Select(table => KeyValuePair.Create(table, rows.GetValueOrDefault(table)))];
    }

    /// <summary>What no single builder sees: the links of all tables, and the texts that the code asks for.</summary>
    void CheckAcross(List<SourceFile> files, Output[] outputs)
    {
        ILookup<string, string> given = outputs.SelectMany(static output => output.Notes.Given).ToLookup(static name => name.Kind,
            static name => name.Text);
        HashSet<Notes.Name> names =
        [
            .. outputs.SelectMany(static output => output.Notes.Given),
            .. outputs.SelectMany(static output => output.Assets).Select(static asset => new Notes.Name(asset.Kind, asset.Path)),
        ];
        bool Exists(string kind, string name) => names.Contains(new Notes.Name(kind, name));
        List<Sheet.Cell> cells = Sheet.CellsOf(files);
        foreach (string fault in JumpLinks.Faults(cells, Exists).Concat(NamedContent.Faults(cells, Exists))
            .Concat(ItemWays.Faults(cells)))
        {
            _faults.Add(fault);
        }
        if (Code is null) return;
        HashSet<string> others = [.. given.Where(static kind => kind.Key != "text").SelectMany(static kind => kind)
            .Select(static name => Path.GetFileName(name))];
        foreach (string fault in CodeTexts.Faults(Code, content, given["text"], others.Contains)) _faults.Add(fault);
    }

    /// <summary>Everything that a file names must come from some file. Kinds that nobody gives yet aren't asked for.</summary>
    void Compare(Output[] outputs)
    {
        HashSet<Notes.Name> given = [.. outputs.SelectMany(static output => output.Notes.Given)];
        HashSet<string> kinds = [.. given.Select(static name => GroupOf(name.Kind, name.Text))];
        foreach ((string kind, string text, string file, int line) in outputs.SelectMany(static output => output.Notes.Wanted))
            if (kinds.Contains(GroupOf(kind, text)) && !given.Contains(new Notes.Name(kind, text)))
                _faults.Add(new ContentFault(file, line, $"there is no {kind} {text}").Message);
    }

    /// <summary>Trees of a folder count as a kind of their own: stories don't ask for those by which monsters fight.</summary>
    static string GroupOf(string kind, string text) =>
        kind == "tree" && text.Contains('/') ? $"tree {text[..text.IndexOf('/')]}" : kind;
}
