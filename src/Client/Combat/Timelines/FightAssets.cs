namespace Kazro.Client.Combat;

/// <summary>
/// Loads all that a fighter's actions may show and sound when it joins the battle, so that no frame waits for it in mid-swing.
/// </summary>
public sealed class FightAssets : IDisposable
{
    readonly HashSet<string> _timelines = [], _effects = [], _banks = [];

    static BankAudioMgr? Audio => SceneSingleton<BankAudioMgr>.Get();

    /// <summary>One who is still to come.</summary>
    public void AddMonster(int characterId)
    {
        DataHub tables = Singleton<DataHub>.Get();
        if (tables.GetData<GameData_Character>(characterId) is not { } row) return;
        AddReactions(row);
        foreach (int id in row.skills)
            if (tables.GetData<GameData_Skill>(id) is { } skill) AddSkill(new Skill(skill));
        if (tables.GetData<GameData_Model>(row.model) is { } model && SceneSingleton<ModelMgr>.Get() is { } models)
            models.ReadAhead(model.resPath, ModelType.Default);
    }

    public void AddSkill(Skill skill)
    {
        foreach (SkillAction action in skill.Actions ?? [])
            foreach (string name in action.Data.actionName) AddTimeline(name);
    }

    public void AddReactions(GameData_Character character)
    {
        foreach (int id in character.hitAction)
        {
            if (Singleton<DataHub>.Get().GetData<GameData_HitAction>(id) is not { } row) continue;
            AddTimeline(row.actionName);
            AddEffect(row.hitEffect);
        }
    }

    void AddTimeline(string name)
    {
        if (string.IsNullOrEmpty(name) || !_timelines.Add(name)) return;
        foreach (ActionKey key in Assets.Load<ActionData>(ActionData.GetActionFilePath_resource(name))
            .OrNull()?.ActionLine?.ListKey ?? [])
        {
            foreach (ActionEvent happening in key.ListEvent)
                switch (happening)
                {
                    case ActionEvent_effect { EffectName: [not '#', ..] } effect: AddEffect(effect.EffectName); break;
                    case ActionEvent_bullet bullet: AddBullet(bullet); break;
                    case ActionEvent_buff buff: AddBuff(buff.BuffId); break;
                    case ActionEvent_checkState { CheckType: EnumCheckType.Fail } check: AddTimeline(check.AnimName); break;
                    case ActionEvent_script script: Singleton<LuaScriptManager>.Get().GetTable(script.ScriptName, false); break;
                }
        }
    }

    void AddBullet(ActionEvent_bullet bullet)
    {
        AddEffect(bullet.EffectName);
        AddEffect(bullet.BindEffectName);
        foreach (int id in Singleton<DataHub>.Get().GetData<GameData_Bullet>(bullet.BulletId)?.buffID ?? []) AddBuff(id);
    }

    void AddBuff(int id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Buff>(id) is not { } row) return;
        foreach ((string path, _, _) in BuffLook.Of(row).Effects) AddEffect(path);
    }

    void AddEffect(string? path)
    {
        if (string.IsNullOrEmpty(path) || !_effects.Add(path)
            || SceneSingleton<EffectMgr>.Get()?.Stock(path) is not { } effect)
        {
            return;
        }
        if (effect.GetComponent<KZAudioEvent>() is { @event.Length: > 0 } sound)
        {
            if (_banks.Add(sound.bank)) Audio?.LoadSoundBank(sound.bank, null);
            Sounds.LoadClips(sound.@event);
        }
        if (effect is not DCombatBulletSkill bullet) return;
        AddEffect(bullet.hitEffAsset);
        AddEffect(bullet.hitSfxAsset);
        foreach (AssetPath part in (bullet as DCombatMissileSkill)?.bulletPath ?? []) AddEffect(part);
    }

    public void Dispose()
    {
        foreach (string bank in _banks) Audio?.UnloadSoundBank(bank, false);
        _banks.Clear();
    }
}
