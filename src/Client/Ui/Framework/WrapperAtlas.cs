namespace Kazro.Client.Ui;

/// <summary>
/// The pictures of one atlas, which is loaded when it is needed. Remembers all that it gave, so that rows can let go of it.
/// </summary>
public sealed class WrapperAtlas(string _atlasName)
{
    static readonly Dictionary<string, HashSet<string>> _dictManualLoadSpriteInfo = [];

    public AtlasSprite? GetSprite(string? in_spriteName)
    {
        if (UIAtlasMgr.LoadAtlas(_atlasName)?.GetSprite(in_spriteName) is not { } sprite) return null;
        if (!_dictManualLoadSpriteInfo.TryGetValue(sprite.Texture.Name, out HashSet<string>? given))
            _dictManualLoadSpriteInfo[sprite.Texture.Name] = given = [];
        given.Add(sprite.Name);
        return sprite;
    }

    public static bool IsSpriteManualLoad(string textureName, string in_spriteName) =>
        _dictManualLoadSpriteInfo.TryGetValue(textureName, out HashSet<string>? given)
        && given.Contains(in_spriteName.Replace("(Clone)", ""));
}
