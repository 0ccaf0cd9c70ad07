namespace Kazro.Client.Combat;

/// <summary>Makes all characters and knows which one the player controls.</summary>
public sealed class CharacterManager : IDisposable
{
    const int LayerCharacter = 11;

    readonly SceneObject _charRoot = new("Characters") { Layer = LayerCharacter };
    readonly Dictionary<int, CharacterAttribute> _charLevelAttributePool = [];
    readonly Dictionary<int, CharacterAttribute> _buddyAwakenAttributePool = [];

    public CharacterManager()
    {
        Scenes.KeepThroughLoads(_charRoot);
        DataHub hub = Singleton<DataHub>.Get();
        hub.GetDataList(out List<GameData_CharacterLevel> levels);
        foreach (GameData_CharacterLevel row in levels) SetOf(_charLevelAttributePool, row.characterID, row.level).Refresh(row);
        hub.GetDataList(out List<GameData_BuddyAwaken> stages);
        foreach (GameData_BuddyAwaken row in stages) SetOf(_buddyAwakenAttributePool, row.buddyID, row.level).Refresh(row);
    }

    /// <summary>The character that the camera follows.</summary>
    public Character? Target { get; private set; }

    public void SetTargetCharacter(Character? character) => Target = character;

    /// <summary>A character of a buddy, without a model; none for id 0.</summary>
    public Character? CreateCharacter(int id, Buddy? buddy, CharacterTag extraTrait)
    {
        if (id == 0) return null;
        var obj = new SceneObject(id.ToString(), _charRoot.Transform) { Active = false };
        var character = obj.AddComponent<Character>();
        character.Init(id, buddy);
        return character;
    }

    /// <summary>What a character gains at a level; shared, never to be changed.</summary>
    public CharacterAttribute GetCharLevelAttributes(int id, int level) =>
        _charLevelAttributePool.GetValueOrDefault(KeyOf(id, level)) ?? CharacterAttribute.DefaultAttribute();

    /// <summary>What a buddy gains at an awakening stage; shared, never to be changed.</summary>
    public CharacterAttribute GetBuddyAwakenAttributes(int id, int awaken) =>
        _buddyAwakenAttributePool.GetValueOrDefault(KeyOf(id, awaken)) ?? CharacterAttribute.DefaultAttribute();

    public void Dispose() => Objects.Destroy(_charRoot);

    static int KeyOf(int id, int level) => id * 1000 + level;

    static CharacterAttribute SetOf(Dictionary<int, CharacterAttribute> pool, int id, int level) => pool[KeyOf(id, level)] = new CharacterAttribute();
}
