namespace Kazro.Client.Combat;

/// <summary>The entity behind every person and creature in a world.</summary>
public class Character : Component
{
    Buddy? _buddy;
    Character? _base;
    Vector3 _lastPos;
    Quaternion _lastRot = Quaternion.Identity;

    public GameData_Character? Data { get; private set; }
    public Buddy? OwnerBuddy => _buddy;
    public SkillSystem SkillSystem { get; } = new();
    /// <summary>The skin.</summary>
    public ModelAvatar? Avatar => null;
    public CommonModel? ActiveModel => null;
    public bool Active => Object.Active;
    public Vector3 Position => _lastPos;
    public Quaternion Rotation => _lastRot;
    /// <summary>The character of the same buddy that this one builds on.</summary>
    public Character? Base => _base ??= _buddy?.GetCharacterByID(Data?.baseChar ?? 0);

    public void Init(int id, Buddy? buddy)
    {
        Data = Singleton<DataHub>.Get().GetData<GameData_Character>(id);
        _buddy = buddy;
        if (Data is null) Debug.LogErrorFormat("Error Char Id: {0}", id);
        else SkillSystem.Init(this, Data.skills);
    }

    /// <summary>All that the character fights with: its own values, those of level and awakening, and the buddy's.</summary>
    public CharacterAttribute GetAttributes() => GetAttributes(_buddy?.Level ?? 0, _buddy?.Awaken ?? 0);

    /// <summary>The same as if the buddy had that level and awakening.</summary>
    public CharacterAttribute GetAttributes(int level, int awaken)
    {
        var sum = new CharacterAttribute();
        if (Data is null) return sum;
        sum.Refresh(Data);
        if (_buddy is null) return sum;
        CharacterManager manager = Singleton<CharacterManager>.Get();
        return sum.Sum(manager.GetCharLevelAttributes(Data.ID, level)).Sum(manager.GetBuddyAwakenAttributes(_buddy.ID, awaken)).Sum(_buddy.Attributes);
    }

    /// <summary>Takes the server's levels and choice of skills.</summary>
    public void SetCharacterData(ProtoData_buddyInfoCharData charData)
    {
        SkillSystem.Refresh(charData.skill);
        SkillSystem.SetSelectSkills(charData.sel_skill);
    }

    /// <summary>Ends its movement.</summary>
    public void Stop() { }
    public void SetLocation(Vector3 pos, Quaternion rot) => (_lastPos, _lastRot) = (pos, rot);
    public void Activate(bool needCreateAvatarModels, ModelType type) => Object.Active = true;
    public void Deactivate(bool dontDestroyAvatarModels) => Object.Active = false;
    public void Term() => Objects.Destroy(Object);
}
