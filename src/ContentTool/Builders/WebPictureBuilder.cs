namespace Kazro.ContentTool;

/// <summary>
/// Pictures that the game downloads when a screen shows them, so that events change without an update: PNG files, or a file of
/// sprite recipes for a folder of them.
/// </summary>
sealed class WebPictureBuilder(string ending) : Builder("images", ending)
{
    public override void Build(Job job, Output output)
    {
        if (job.File.Path.EndsWith(".png", StringComparison.Ordinal))
        {
            Deliver(output, Below(job.File), PictureBuilder.Read(job.File));
            return;
        }
        foreach (SpriteRecipe recipe in SpriteRecipe.Read(job.File))
            Deliver(output, $"{Below(job.File)}/{recipe.Name}", PictureBuilder.Draw(recipe));
    }

    // The client asks for them by this ending.
    static void Deliver(Output output, string path, byte[] data) => output.AddFile($"image/{path}.a.png", data);
}
