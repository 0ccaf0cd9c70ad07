namespace Kazro.Client.Ui;

/// <summary>Base of the rows and small widgets that lists take from a pool, on the root of the row's layout.</summary>
public abstract class UIComponentBase : Component
{
    static readonly List<Sprite> Sprites = [];

    string _prefabName = "";

    /// <summary>The template it was taken from; empty for one that a layout holds, which no pool wants back.</summary>
    public string PrefabName => _prefabName;
    public void SetPrefabName(string in_name) => _prefabName = in_name;

    /// <summary>Runs whenever the row is taken from the pool.</summary>
    public abstract void Reset();

    /// <summary>Lets go of pictures that code has put on the row, so that their atlas can be released.</summary>
    public void DoClear()
    {
        Object.GetComponentsBelow(Sprites, inactiveToo: true);
        foreach (Sprite sprite in Sprites)
            if (sprite.Source is { } source && WrapperAtlas.IsSpriteManualLoad(source.Texture.Name, source.Name))
                sprite.Source = null;
        Sprites.Clear();
    }
}
