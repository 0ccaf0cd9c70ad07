/*
 * Packs a folder of sprite recipes into one atlas: Jobs groups the files by folder, and Build
 * gathers a group's recipes by name, notes the sprites and hands them to AtlasPacker.
 */
namespace Kazro.ContentTool;

/// <summary>One atlas for each folder of sprite recipes.</summary>
sealed class AtlasBuilder() : Builder("sprites", ".txt")
{
    /// <summary>
    /// The second part of a path picks the atlas, so sprites/a/b.txt and sprites/a/c/d.txt both go
    /// to a.
    /// </summary>
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.GroupBy(static file => file.Path.Split('/')[1]).Select(group => new Job(this, "sprites/" + group.Key, [.. group]));

    public override void Build(Job job, Output output)
    {
        string atlas = job.Name["sprites/".Length..];
        var recipes = new Dictionary<string, SpriteRecipe>();
        foreach (SpriteRecipe recipe in job.Files.SelectMany(SpriteRecipe.Read))
        {
            if (!recipes.TryAdd(recipe.Name, recipe))
            {
                throw new ContentFault(recipe.File, recipe.Line,
                    $"sprite {recipe.Name} is already in {recipes[recipe.Name].File}");
            }
            output.Notes.Give("sprite", $"{atlas}/{recipe.Name}");
            // Sprites of the common atlas are noted under their bare name too.
            if (atlas == Engine.Atlas.Common) output.Notes.Give("sprite", recipe.Name);
        }
        output.Add("UI/atlas/" + atlas, "atlas", new AtlasPacker(recipes.Values).Write());
    }
}
