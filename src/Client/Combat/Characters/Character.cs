namespace Kazro.Client.Combat;

/// <summary>
/// The entity behind every person and creature in a world. It has up to two models, of which the world's mode shows one:
/// the skin that the player chose for the buddy, and the character's own.
/// </summary>
public partial class Character : Component
{
    const int None = -1, BuddyAvatar = 0, OwnAvatar = 1;

    readonly ModelAvatar?[] _modelAvatars = new ModelAvatar?[2];
    readonly CharacterAttribute _attributes = new();
    CharacterAttribute? _extraAttributes;
    CharacterTag _tag = new();
    string? _name;
    Buddy? _buddy;
    Character? _base;
    uint _token;
    int _activeAvatarIndex = None, _nextAvatarIndex = None;
    bool _modelCreated;
    Vector3 _lastPos;
    Quaternion _lastRot = Quaternion.Identity;

    public GameData_Character? Data { get; private set; }
    public string Name { get => _name ?? Data?.name ?? ""; set => _name = value; }
    public SkillSystem SkillSystem { get; } = new();
    public CharacterTag Trait => _tag;
    public Buddy? OwnerBuddy => _buddy;
    /// <summary>Serial of the fighter that summoned it; 0 for none.</summary>
    public uint Token => _token;
    /// <summary>What battles know it by.</summary>
    public uint RemoteSerial { get; set; }
    /// <summary>The monster group that it came with; empty for none.</summary>
    public string GroupCode { get; set; } = "";
    public int Level => _buddy?.Level ?? Data?.level ?? 0;
    public bool Active => Object.Active;

    /// <summary>The character of the same buddy that this one builds on.</summary>
    public Character? Base => _base ??= _buddy?.GetCharacterByID(Data?.baseChar ?? 0);

    /// <summary>Makes a fresh character somebody. False for an id without a row: such a character is of no use.</summary>
    public bool Init(int id, Buddy? buddy, uint token, CharacterTag extraTrait, CharacterAttribute? ca)
    {
        RemoteSerial = (uint)InstanceId;
        Data = Singleton<DataHub>.Get().GetData<GameData_Character>(id);
        if (Data is null)
        {
            Debug.LogErrorFormat("Error Char Id: {0}", id);
            return false;
        }
        _buddy = buddy;
        _token = token;
        _tag.Add((TagEnum)Data.type).Add(extraTrait);
        _extraAttributes = ca;
        _attributes.Refresh(Data);
        SkillSystem.Init(this, Data.skills);
        _modelAvatars[BuddyAvatar] = buddy?.Avatar;
        _modelAvatars[OwnAvatar] = new ModelAvatar(this);
        Signals.Find<Signal_Character__Create>()?.Invoke(this);
        return true;
    }

    public void Term()
    {
        Signals.Find<Signal_Character__Destroy>()?.Invoke(this);
        DestroyAvatarModels();
        Array.Clear(_modelAvatars);
        Objects.Destroy(Object);
    }

    /// <summary>
    /// All that the character fights with, as a new set: its own values, those of level and awakening, and the buddy's.
    /// </summary>
    public CharacterAttribute GetAttributes() => GetAttributes(_buddy?.Level ?? 0, _buddy?.Awaken ?? 0);

    /// <summary>The same as if the buddy had that level and awakening.</summary>
    public CharacterAttribute GetAttributes(int level, int awaken)
    {
        CharacterAttribute sum = new CharacterAttribute().Sum(_attributes);
        if (_extraAttributes is not null) sum.Sum(_extraAttributes);
        if (_buddy is null || Data is null) return sum;
        CharacterManager manager = Singleton<CharacterManager>.Get();
        sum.Sum(manager.GetCharLevelAttributes(Data.ID, level)).Sum(manager.GetBuddyAwakenAttributes(_buddy.ID, awaken));
        _buddy.AddAttributes(sum);
        return sum;
    }

    public int GetAttributeValue(int key) => GLMisc.GetValue(GetAttributes(), (CharacterAttribKey)key);

    /// <summary>Takes the server's levels and choice of skills, and the skin.</summary>
    public void SetCharacterData(ProtoData_buddyInfoCharData charData)
    {
        SkillSystem.Refresh(charData.skill);
        SkillSystem.SetSelectSkills(charData.sel_skill);
        SetAvatar(charData.skin_id);
    }

    /// <summary>Brings the character into the world.</summary>
    public void Activate(bool needCreateAvatarModels, ModelType type)
    {
        Object.Active = true;
        if (needCreateAvatarModels) CreateAvatarModels(type);
        ActiveModel?.StandNow();
    }

    public void Deactivate(bool dontDestroyAvatarModels)
    {
        ActiveModel?.StopMove(true);
        if (!dontDestroyAvatarModels) DestroyAvatarModels();
        Object.Active = false;
    }

    /// <summary>Says something with the voice of the model shown.</summary>
    public CommonEffect? PlaySfxVoice(string effName)
    {
        if (ActiveModelData is not { sfxVoiceGroup.Length: > 0 } data || !SceneSingleton<EffectMgr>.Valid()) return null;
        CommonEffect? effect = SceneSingleton<EffectMgr>.Get()!.PlayEffect(effName, null, null);
        if (effect == null) return null;
        effect!.CanRecycle = true;
        effect.Object.SendMessage("Message_SetSwitch", data.sfxVoiceGroup);
        return effect;
    }
}
