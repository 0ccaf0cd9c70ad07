namespace Kazro.ContentTool;

/// <summary>All kinds of content, each with its folder.</summary>
static class Builders
{
    public static readonly Builder[] All =
    [
        new ObjectBuilder("layouts", "Prefab/UI/"),
        new ObjectBuilder("prefabs", "Prefab/"),
        new ObjectBuilder("scenarios", "Scene/perfeb/"),
        new ObjectBuilder("scenes", ""),
        new ObjectBuilder("data", ""),
        new ObjectBuilder("builtin", "", BundleSet.BuiltIn),
        new TemplateBuilder(),
        new TableBuilder(),
        new ServerTableBuilder(),
        new ServerKeyBuilder(),
        new TextBuilder(),
        new PictureBuilder("pictures", "UI/texture/"),
        new PictureBuilder("pictures", "UI/texture/", ending: ".webp"),
        new PictureBuilder("pictures", "UI/texture/", ending: ".txt"),
        new WebPictureBuilder(".png"),
        new WebPictureBuilder(".txt"),
        new AtlasBuilder(),
        new PictureBuilder("builtin", "", BundleSet.BuiltIn),
        new MaterialBuilder(),
        new SolidBuilder(),
        new NavBuilder(),
        new MotionBuilder(),
        new ModelBuilder(),
        new SoundBuilder(),
        new VideoBuilder(),
        new ScriptBuilder(),
        new TreeBuilder(),
        new ActionBuilder(),
        new FileBuilder("data"),
        new FileBuilder("builtin", BundleSet.BuiltIn),
    ];
}
