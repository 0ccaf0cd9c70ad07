using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Each file is a bank: clips made from recipes, and the events that play them. One file holds instruments for all.
/// </summary>
sealed class SoundBuilder() : Builder("sounds", ".xml")
{
    public const string InstrumentFile = "sounds/instruments.xml";

    /// <summary>Music takes long to play through: raise the number when recipes are to sound different.</summary>
    public override string Version => "sounds 2";

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> instruments = files.FindAll(static file => file.Path == InstrumentFile);
        return files.Except(instruments).Select(file => new Job(this, file.Path, [file, .. instruments]));
    }

    public override void Build(Job job, Output output)
    {
        string bank = Below(job.File), folder = $"Audio/{bank}/";
        Element root = Element.Read(job.File);
        Dictionary<string, Element> clips = root.Children.Where(static child => child.Name == "Clip")
            .ToDictionary(static clip => clip.Take("name") ?? throw clip.Fault("a clip needs a name"));
        Dictionary<string, Patch> instruments = job.Files.Count < 2 ? [] : ReadInstruments(job.Files[1]);
        List<SoundEvent> events = [];
        foreach (Element child in root.Children)
        {
            if (child.Name == "Clip") continue;
            if (child.Name != "Event") throw child.Fault($"<{child.Name}> is no part of a bank: Clip, Event");
            events.AddRange(ReadEvent(child, clips));
        }
        foreach (SoundEvent one in events) output.Notes.Give("sound", $"{bank}/{one.Name}");
        output.Add(folder + SoundBank.Index, "bank", new SoundBank([.. events]).Write(), "audio");
        byte[][] made = new byte[clips.Count][];
        (string Name, Element Recipe)[] all = [.. clips.Select(static clip => (clip.Key, clip.Value))];
        try { Parallel.For(0, all.Length, i => made[i] = ClipRecipe.Make(all[i].Recipe, instruments)); }
        catch (AggregateException e) when (e.InnerException is ContentFault fault) { throw fault; }
        for (int i = 0; i < all.Length; i++) output.Add(folder + all[i].Name, "sound", made[i], "audio");
    }

    public static Dictionary<string, Patch> ReadInstruments(SourceFile file) =>
        Element.Read(file).Children.ToDictionary(static one => one.Take("name") ?? throw one.Fault("an instrument needs a name"),
            Patch.Take);

    /// <summary>Several names make several events that sound alike.</summary>
    static IEnumerable<SoundEvent> ReadEvent(Element from, Dictionary<string, Element> clips)
    {
        string[] names = (from.Take("name") ?? throw from.Fault("an event needs a name")).Split(' ',
            StringSplitOptions.RemoveEmptyEntries);
        SoundEvent shared = new()
        {
            Bus = from.Take("bus") ?? "",
            Range = from.Take("range", 0),
            Most = (int)from.Take("most", 0),
            PicksOne = from.Take("picks") == "one",
            FadeIn = from.Take("fadeIn", 0),
            IsAlone = from.Take("alone") == "true",
            Stops = (from.Take("stops") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries),
            Sets = [.. (from.Take("sets") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(set => ReadSet(set, from))],
            // One clip may stand in the event itself.
            Parts = [.. (from["clip"] is null ? from.Children : [from]).Select(part => ReadPart(part, clips))],
        };
        if (from.Attributes.Keys.FirstOrDefault() is { } unknown) throw from.Fault($"an event has no attribute {unknown}");
        return names.Select(name => shared with { Name = name });
    }

    static SoundPart ReadPart(Element from, Dictionary<string, Element> clips)
    {
        string clip = from.Take("clip") ?? throw from.Fault("a part needs a clip");
        if (!clips.ContainsKey(clip)) throw from.Fault($"there is no clip {clip} in this bank");
        string pitch = from.Take("pitch") ?? "1", follows = from.Take("follows") ?? "";
        Sweep range = Sweep.Parse(pitch, Sweep.Number) ?? throw from.Fault($"pitch=\"{pitch}\" is no speed like 1 or 0.95>1.05");
        Sweep heard = Sweep.Parse(from.Take("heard") ?? "0>1", Sweep.Number)
            ?? throw from.Fault("heard says from which value to which, like 0>2");
        return new SoundPart
        {
            Clip = clip,
            Gain = from.Take("gain", 1),
            LowPitch = range.From,
            HighPitch = range.To,
            Speed = from.Take("speed") ?? "",
            Delay = from.Take("delay", 0),
            Loops = from.Take("loops") == "true",
            Switch = from.Take("switch") ?? "",
            Parameter = follows,
            Silent = heard.From,
            Full = heard.To,
        };
    }

    static (string, float) ReadSet(string text, Element from) =>
        text.Split('=') is [var name, var value] && Sweep.Number(value) is { } number
            ? (name, number)
            : throw from.Fault($"\"{text}\" sets no parameter: write name=1");
}
