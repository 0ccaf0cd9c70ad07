namespace Kazro.Client.Battle;

/// <summary>
/// The developers' world for trying characters against monsters, without server, cooling or costs. Buddies fight as a team, as
/// they do in the game; any other character is steered alone. Whoever has fallen comes back.
/// </summary>
public sealed class ActorPreviewMainMgr : WorldMgrBase
{
    const int TeamID = 1, CharacterSkin = 1;
    const float ComeBackSeconds = 2;
    /// <summary>Targets stand on a spiral: so many metres apart, each that many radians further round.</summary>
    const float Spacing = 1.3f, GoldenAngle = 2.4f;

    public int playerId = 1;
    public string playerMarker = "Marker0";
    public int[] selectedSkills = new int[8];
    public int targetId = 2011;
    public string targetMarker = "Marker1";

    readonly List<DCombater> _targets = [];
    readonly SignalListener _signals = new();
    DCombater? _player;
    DCombatTeam? _team;

    /// <summary>For the next time that this world is loaded.</summary>
    public static PreviewCast? Cast { get; set; }

    public IReadOnlyList<DCombater> Targets => _targets;

    static CharacterManager Characters => Singleton<CharacterManager>.Get();

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__KeyPress>(Callback_InputKeyPress);
        _signals.Listen<Signal_Character__Create>(Callback_CharacterCreate);
        _signals.Listen<Signal_Combat__RemoveCombater>(Callback_CombatRemoveCombater);
        _signals.Listen<Signal_Player__TeamActivate>(Callback_TeamActivate);
        DCombatFramePlayer loop = DCombatFramePlayer.Init();
        loop.Play();
        if (Cast?.Seed is not { } seed) return;
        loop.Pause(true);
        Combat.SetRandomSeed(seed);
        Combat.SetSerialBase(0);
    }

    protected override void Term()
    {
        _signals.Dispose();
        Character?[] left = [_player?.BindChar, .. _targets.Select(static target => target.BindChar)];
        DCombatFramePlayer.Term();
        foreach (Character? character in left) character.OrNull()?.Term();
        _team?.BindTeam.Dispose();
    }

    /// <summary>Replaces the character that is steered alone.</summary>
    public void CreatePlayer()
    {
        Signals.Find<Signal_Input__TargetChange>()?.Invoke(0, null);
        Combat.RemoveCombater(_player?.BindChar);
        if (Characters.CreateCharacter(playerId, CharacterTag.Zero.Add(TagEnum.CampRed)) is { } character)
            MarkerOf(playerMarker)?.Locate(character);
    }

    public void CreateTarget()
    {
        int place = _targets.Count;
        if (Characters.CreateCharacter(targetId) is not { } character || MarkerOf(targetMarker)?.CachedTrans is not { } marker)
            return;
        Vector3 aside = new Vector3(Exact.Cos(place * GoldenAngle), 0,
            Exact.Sin(place * GoldenAngle)) * (Spacing * MathF.Sqrt(place));
        character.SetLocation(marker.Position + aside, marker.Rotation);
    }

    public void ClearTargets()
    {
        foreach (DCombater target in _targets.ToArray()) Combat.RemoveCombater(target.BindChar);
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        Combat.SetAllyCamp(Camp.Red);
        List<int> players = Cast?.PlayerIds ?? [playerId];
        if (players.Count > 0 && players.TrueForAll(static id => BuddyOf(id) != -1)) CreateTeam(players);
        else
        {
            playerId = players.FirstOrDefault();
            selectedSkills = Singleton<DataHub>.Get().GetData<GameData_Character>(playerId)?.skills ?? [];
            CreatePlayer();
        }
        CreateTargets();
    }

    void CreateTeam(List<int> players)
    {
        StandalonePKManager choice = Singleton<StandalonePKManager>.Get();
        choice.Init();
        for (int seat = 0; seat < Math.Min(players.Count, Team.Seats); seat++) choice.Seat(0, seat, BuddyOf(players[seat]));
        Transform at = MarkerOf(playerMarker)!.CachedTrans;
        _team = Combat.CreateCombatTeam(TeamID, choice.GetTeam(0), Camp.Red, true, at.Position, at.Rotation);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
    }

    /// <summary>Those of the cast.</summary>
    public void CreateTargets()
    {
        foreach (int id in Cast?.TargetIds ?? [])
        {
            targetId = id;
            CreateTarget();
        }
    }

    void Callback_InputKeyPress(int index, string key) => SwitchByKey(TeamID, key);

    void Callback_TeamActivate(Team team, Buddy? active)
    {
        Characters.SetTargetCharacter(active?.BindChar);
        if (_team is not null) GiveSwitchBuff(team, active);
    }

    void Callback_CharacterCreate(Character character)
    {
        if (character.OwnerBuddy is not null) return;
        Dress(character);
        bool isRed = character.Trait.Check(TagEnum.CampRed);
        if (!isRed || _player is not null || _team is not null)
        {
            _targets.Add(Combat.CreateCombater(character, isRed ? Camp.Red : Camp.Blue, 0)!);
            return;
        }
        character.SkillSystem.Init(character, selectedSkills);
        _player = Combat.CreateCombater(character, Camp.Red, 0)!;
        _player.SetManual(true);
        _player.StartCombat();
        Characters.SetTargetCharacter(character);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
    }

    void Callback_CombatRemoveCombater(DCombater combater)
    {
        if (combater.Team is { } team)
        {
            if (team.Hp > 0) Combat.ManualSwitchNext(TeamID);
            else After(ComeBackSeconds, team.Respawn);
            return;
        }
        combater.BindChar?.Term();
        if (combater == _player)
        {
            _player = null;
            Characters.SetTargetCharacter(null);
            if (combater.Hp == 0) After(ComeBackSeconds, CreatePlayer);
        }
        else if (_targets.Remove(combater) && combater is { Hp: 0, Camp: Camp.Blue }
            && !_targets.Exists(static other => other.Camp == Camp.Blue))
        {
            After(ComeBackSeconds, CreateTargets);
        }
    }

    static int BuddyOf(int characterId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Buddy> buddies);
        return buddies.Find(buddy => buddy.character.Contains(characterId))?.ID ?? -1;
    }

    /// <summary>A buddy's character wears that buddy's first battle skin.</summary>
    static void Dress(Character character)
    {
        string buddy = $"{BuddyOf(character.Data!.ID)}";
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ModelAvatar> skins);
        if (skins.Find(skin => skin is { defaultModel: 1, type: CharacterSkin }
            && skin.buddyId.Split('|').Contains(buddy)) is { ID: > 0 } look)
        {
            character.SetAvatar(look.ID);
        }
    }
}
