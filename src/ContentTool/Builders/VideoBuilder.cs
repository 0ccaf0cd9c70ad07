using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Clips: an animated WebP file each, with the sound of the recipe that has its name.</summary>
sealed class VideoBuilder() : Builder("videos", "")
{
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.GroupBy(static file => Path.ChangeExtension(file.Path, null)).Select(group =>
    {
        SourceFile[] parts = [.. group.OrderByDescending(static file => file.Path.EndsWith(".webp", StringComparison.Ordinal))];
        return new Job(this, group.Key,
            parts.Length == 1 ? [.. parts] : [.. parts, .. all.Where(static file => file.Path == SoundBuilder.InstrumentFile)]);
    });

    public override void Build(Job job, Output output)
    {
        try
        {
            byte[] clip = job.File.ReadBytes();
            if (job.Files.Count > 1)
            {
                clip = VideoClip.Join(clip,
                    ClipRecipe.Make(Element.Read(job.Files[1]), SoundBuilder.ReadInstruments(job.Files[2])));
            }
            VideoClip.Read(clip);
            output.Add("Video/" + Path.ChangeExtension(Below(job.File), null), "video", clip, "video", solo: true);
        }
        catch (InvalidDataException e)
        {
            throw new ContentFault(job.File.Path, 0, e.Message);
        }
    }
}
