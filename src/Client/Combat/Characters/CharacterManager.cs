namespace Kazro.Client.Combat;

/// <summary>Makes all characters, finds them, and knows which one the player controls.</summary>
public sealed class CharacterManager : IDisposable
{
    /// <summary>Where nobody hears anything.</summary>
    static readonly Vector3 ListenerRest = new(0, 500, 0);

    readonly SceneObject _charRoot = new("Characters") { Layer = Layers.Character0 };
    readonly List<Character> _charPool = [];
    readonly Dictionary<int, CharacterAttribute> _charLevelAttributePool = [];
    readonly Dictionary<int, CharacterAttribute> _buddyAwakenAttributePool = [];
    readonly Dictionary<int, SkillAttribute> _skillLevelAttributePool = [];
    WorldMode _worldMode = WorldMode.Invalid;
    readonly SignalListener _signals = new();

    public CharacterManager()
    {
        Scenes.KeepThroughLoads(_charRoot);
        InitAuxAttributePool();
        _signals.Listen<Signal_Character__Create>(Callback_CharacterCreate);
        _signals.Listen<Signal_Character__Destroy>(Callback_CharacterDestroy);
        _signals.Listen<Signal_World__ModeChangeResponse>(Callback_WorldModeChange);
        _signals.Listen<Signal_SceneTaskLoadBegin>(Callback_SceneTaskLoadBegin);
    }

    /// <summary>The character that camera and ears follow.</summary>
    public Character? Target { get; private set; }
    /// <summary>All that live, in the order in which they were made.</summary>
    public IReadOnlyList<Character> Characters => _charPool;

    public Character? CreateCharacter(int id) => CreateCharacter(id, null, 0, CharacterTag.Zero, null);
    public Character? CreateCharacter(int id, CharacterTag extraTrait) => CreateCharacter(id, null, 0, extraTrait, null);
    /// <summary>One that belongs to a player.</summary>
    public Character? CreateCharacter(int id, Buddy? buddy, CharacterTag extraTrait) =>
        CreateCharacter(id, buddy, 0, extraTrait, null);
    /// <summary>One that is summoned or comes with a group.</summary>
    public Character? CreateCharacter(int id, uint token, CharacterTag extraTrait, CharacterAttribute? ca,
        Vector3 pos, Quaternion rot) =>
        CreateCharacter(id, null, token, extraTrait, ca, pos, rot);

    /// <summary>A character without a model yet; none for id 0 and for one without a row.</summary>
    public Character? CreateCharacter(int id, Buddy? buddy, uint token, CharacterTag extraTrait,
        CharacterAttribute? ca, Vector3? pos = null,
        Quaternion? rot = null)
    {
        if (id == 0) return null;
        SceneObject obj = new("", _charRoot.Transform);
        obj.Name = $"{id}_{obj.InstanceId}";
        Character character = obj.AddComponent<Character>();
        character.SetLocation(pos ?? Vector3.Zero, rot ?? Quaternion.Identity);
        if (character.Init(id, buddy, token, extraTrait, ca)) return character;
        Objects.Destroy(obj);
        return null;
    }

    /// <summary>What a character gains at a level; shared, never to be changed.</summary>
    public CharacterAttribute GetCharLevelAttributes(int id, int level) =>
        _charLevelAttributePool.GetValueOrDefault(GetIndexByCharIdAndLevel(id, level)) ?? CharacterAttribute.DefaultAttribute();

    /// <summary>What a buddy gains at an awakening stage; shared, never to be changed.</summary>
    public CharacterAttribute GetBuddyAwakenAttributes(int id, int awaken) =>
        _buddyAwakenAttributePool.GetValueOrDefault(GetIndexByBuddyIdAndAwaken(id, awaken))
        ?? CharacterAttribute.DefaultAttribute();

    /// <summary>What a skill costs more or less at a level; shared, never to be changed.</summary>
    public SkillAttribute GetSkillLevelAttributes(int id, int level) =>
        _skillLevelAttributePool.GetValueOrDefault(GetIndexBySkillIdAndLevel(id, level)) ?? new SkillAttribute();

    public static int GetIndexByCharIdAndLevel(int id, int level) => id * 1000 + level;
    public static int GetIndexByBuddyIdAndAwaken(int id, int awaken) => id * 1000 + awaken;
    public static int GetIndexBySkillIdAndLevel(int id, int level) => id * 1000 + level;

    public List<Character> GetCharactersByID(int in_roleID) => _charPool.FindAll(character => character.Data!.ID == in_roleID);

    public Character? GetCharacter(uint in_remoteSerial)
    {
        foreach (Character character in _charPool)
            if (character.RemoteSerial == in_remoteSerial) return character;
        return null;
    }

    public void SetTargetCharacter(Character? character)
    {
        Target = character;
        ListenerFollowTarget();
        Signals.Find<Signal_World__TargetChange>()?.Invoke(character);
    }

    public void Dispose()
    {
        _signals.Dispose();
        Objects.Destroy(_charRoot);
    }

    void InitAuxAttributePool()
    {
        DataHub hub = Singleton<DataHub>.Get();
        hub.GetDataList(out List<GameData_CharacterLevel> levels);
        foreach (GameData_CharacterLevel row in levels)
            SetOf(_charLevelAttributePool, GetIndexByCharIdAndLevel(row.characterID, row.level)).Refresh(row);
        hub.GetDataList(out List<GameData_BuddyAwaken> stages);
        foreach (GameData_BuddyAwaken row in stages)
            SetOf(_buddyAwakenAttributePool, GetIndexByBuddyIdAndAwaken(row.buddyID, row.level)).Refresh(row);
        hub.GetDataList(out List<GameData_SkillLevel> skills);
        foreach (GameData_SkillLevel row in skills)
            _skillLevelAttributePool[GetIndexBySkillIdAndLevel(row.skillId, row.skillLevel)] = Costs(row);
    }

    static SkillAttribute Costs(GameData_SkillLevel row)
    {
        var costs = new SkillAttribute();
        costs.Refresh(row);
        return costs;
    }

    static CharacterAttribute SetOf(Dictionary<int, CharacterAttribute> pool, int key) => pool[key] = new CharacterAttribute();

    void Callback_CharacterCreate(Character character)
    {
        if (_worldMode != WorldMode.Invalid) character.SetActiveModel((int)_worldMode);
        _charPool.Add(character);
    }

    void Callback_CharacterDestroy(Character character) => _charPool.Remove(character);

    // A scene that begins to load takes the place where the target stands.
    void Callback_SceneTaskLoadBegin(int id) => SetTargetCharacter(null);

    void Callback_WorldModeChange(WorldMode mode, WorldChangeMode changeMode)
    {
        _worldMode = mode;
        if ((changeMode & WorldChangeMode.Role) != 0)
        {
            foreach (Character character in _charPool)
            {
                character.SetActiveModel((int)mode);
                if (character.ActiveModel is not { } model) continue;
                if ((changeMode & WorldChangeMode.ReplaceReady) != 0
                    && character.ActiveModelData is { replacedReadyAction.Length: > 0 } data)
                {
                    model.ChangeDefaultActionName(data.replacedReadyAction);
                }
                else model.ResetDefaultActionName();
                model.PlayDefault(false, 0);
            }
            Signals.Find<Signal_Input__RefreshAxis>()?.Invoke();
        }
        ListenerFollowTarget();
    }

    void ListenerFollowTarget()
    {
        if (SceneSingleton<BankAudioMgr>.Get()?.listener.OrNull() is not { } listener) return;
        Transform? followed = Target.OrNull()?.ActiveModel?.CachedTrans;
        FollowTransform.Follow(listener, followed, 0, 0);
        if (followed is null) listener.LocalPosition = ListenerRest;
    }
}
