namespace Kazro.Client.Ui;

/// <summary>A folder of single pictures that can be asked like an atlas.</summary>
public sealed class FakeAtlas(string _path)
{
    public AtlasSprite? GetSprite(string? in_spriteName) =>
        !string.IsNullOrEmpty(in_spriteName) && Assets.Load<Texture>(_path + in_spriteName).OrNull() is { } picture
            ? new AtlasSprite(in_spriteName, picture, new Rect(0, 0, picture.Width, picture.Height)) : null;
}
