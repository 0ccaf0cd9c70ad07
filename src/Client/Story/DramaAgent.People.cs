namespace Kazro.Client.Story;

// Who acts, and what the player may do meanwhile. Character 0 is the player's own.
public partial class DramaAgent
{
    const string UltimateKey = "RT";

    string _nowCharacterManualAnim = "";

    static CharacterManager Characters => Singleton<CharacterManager>.Get();
    static Character? Target => Characters.Target.OrNull();
    static CityNPCManager People => Singleton<CityNPCManager>.Get();

    static Character? CharacterOf(int id) => id == 0 ? Target : Characters.GetCharactersByID(id).FirstOrDefault().OrNull();
    static WorldMarker? Marker(string name) => Worlds?.CurrentWorldMarkerArray?[name].OrNull();

    /// <summary>Gives the character's serial, 0 when there is no such one.</summary>
    public uint Character_create([Names("GameData_Character")] int param0, Vector3 param1, float param2)
    {
        if (Characters.CreateCharacter(param0) is not { } made) return 0;
        made.Activate(true, GLMisc.InCity() ? ModelType.City : ModelType.Default);
        // What belongs to no buddy has fighting clothes only.
        if (made.ActiveModel is null) made.SetActiveModel((int)WorldMode.WorldB);
        made.ActiveModel?.Hop(param1, false);
        made.Rotate(new Vector3(0, param2, 0), (int)SmoothType.Immediate);
        return made.RemoteSerial;
    }

    public void Character_setPosition([Names("GameData_Character")] int char_id, string marker_name)
    {
        if (CharacterOf(char_id) is not { } character || Marker(marker_name) is not { } marker) return;
        marker.Locate(character);
        Rig?.StandBehind(character);
    }

    public void Character_moveTo([Names("GameData_Character")] int param0, Vector3 param1, bool param2)
    {
        if (CharacterOf(param0) is not { } character || character.ActiveModel is null) return;
        DCombater? combater = CombaterOf(character);
        combater?.ShutdownCombat();
        if (GLMisc.GetTerrainHeight(param1, out float height)) param1.Y = height;
        if (param2) character.RunTo(param1, (int)SmoothType.Fast);
        else character.WalkTo(param1, (int)SmoothType.Slow);
        combater?.StartCombat();
    }

    static DCombater? CombaterOf(Character character) =>
        Singleton<DCombatManager>.Valid() ? Singleton<DCombatManager>.Get().GetValidCombater(character) : null;

    public void Character_changePose([Names("GameData_Character")] int param0, string param1)
    {
        if (param1 == _nowCharacterManualAnim) return;
        _nowCharacterManualAnim = param1;
        if (CharacterOf(param0) is not { } character) return;
        character.Stop();
        if (character.ActiveModel is { } model) PlayOnce(model, param1);
    }

    public void Character_destroy(uint param0) => Characters.GetCharacter(param0).OrNull()?.Term();

    public void Player_faceto(float in_posX, float in_posZ) =>
        Target?.Face(new Vector3(in_posX, Target.Position.Y, in_posZ), (int)SmoothType.Immediate);

    public void Player_setPosition(float param0, float param1, float param2, float param3)
    {
        if (Target is not { } target) return;
        if (target.ActiveModel is { } model)
        {
            bool collides = model.CC != null && model.CC!.IsOn;
            if (collides) model.CC!.IsOn = false;
            model.Hop(new Vector3(param0, param1, param2), false);
            if (collides) model.CC!.IsOn = true;
        }
        target.Rotate(new Vector3(0, param3, 0), (int)SmoothType.Immediate);
    }

    public void Npc_delete([Names("GameData_Model")] int param0) => People.RemoveNpcByModelID(param0);

    public void NPC_patrol([Names("GameData_Model")] int param0, List<Vector3> param1, int param2, bool param3)
    {
        if (People.GetNpcModelByModelID(param0).OrNull()?.Transform.Parent?.Object.GetComponent<CityNPC>() is not { } npc) return;
        npc.LoopType = (NpcPatrolType)param2;
        npc.Run = param3;
        npc.SetPatrolPoints(param1);
    }

    public void NPC_setPosition([Names("GameData_Model")] int model_id, string marker_name)
    {
        if (People.GetNpcModelByModelID(model_id).OrNull() is { } model && model.Transform.Parent is not null)
            Marker(marker_name)?.Locate(model.Transform);
    }

    public void NPC_moveTo([Names("GameData_Model")] int param0, Vector3 param1, bool param2)
    {
        if (People.GetNpcModelByModelID(param0).OrNull() is { } model)
            NPC_patrol(param0, [model.Transform.Position, param1], (int)NpcPatrolType.NotLoop, param2);
    }

    public void Summon_monster(string group_name, [Names("GameData_Character")] int monster_id, string marker_name,
        float delay_time, int camp_num)
    {
        if (Marker(marker_name) is not { } marker) return;
        CharacterGroup.Create(group_name, (Camp)camp_num, [new GroupMember(monster_id, marker.Transform, delay_time)],
            CharacterTag.Zero, null);
    }

    /// <summary>The player watches; the stick moves nobody.</summary>
    public void Cut_off_player_control(bool is_cut)
    {
        _cutsPlayer = is_cut;
        if (is_cut && Target is { } target)
        {
            if (CombaterOf(target) is { } combater) combater.RequestStop();
            else target.Stop();
        }
        Signals.Find<Signal_Input__TargetBindEnable>()?.Invoke(0, !is_cut);
        if (Singleton<DCombatSetting>.Valid()) Singleton<DCombatSetting>.Get().PauseAidedBattle(is_cut);
    }

    public void Control_switch(bool param0)
    {
        Signals.Find<Signal_Input__Enable>()?.Invoke(param0, param0 && !UIMgr.IsOpenedUIsHasHideJoystick());
        if (!param0) Target?.Stop();
    }

    public void Control_switchVirtual(bool param0)
    {
        if (param0 && UIMgr.IsOpenedUIsHasHideJoystick()) return;
        Signals.Find<Signal_Input__VirtualControlEnable>()?.Invoke(param0);
        if (!param0) Target?.Stop();
    }

    public void Control_setShow(bool param0) => SceneSingleton<WorldTargetInput>.Get()?.ShowVirtualInput(param0);

    /// <param name="key_id_string">Keys that do nothing from now on, joined by "|".</param>
    public void Joystick_use_control(string key_id_string)
    {
        if (Singleton<TutorialManager>.Valid()) Singleton<TutorialManager>.Get().SetJoystickDisableString(key_id_string);
    }

    /// <param name="show_type">0 usable, 1 locked, else hidden.</param>
    public void Joystick_show_control(string key_id_string, int show_type)
    {
        SceneSingleton<TutorialJoystickMgr>.Get()?.SetJoystickBtn(key_id_string, show_type);
        if (key_id_string.Contains(UltimateKey))
            GLMisc.SetActive(UIMgr.GetUI<UI_PlayerHPHead>(Name_UI.UI_PlayerHPHead)?.uiObj_rage, show_type == 0);
    }

    public void StopBubble()
    {
        _selfHideBubbleCount++;
        _hideBubbleCount++;
    }

    public void Change_main_buddy(int buddy_id) =>
        Master.BuddySubSystem.ChangeBuddy(buddy_id == 0 ? Master.BuddySubSystem.Main?.ID ?? 0 : buddy_id);

    public void Unlock_buddy(int param0) => Master.Proto_BuddySystem_unlock(param0);
}
