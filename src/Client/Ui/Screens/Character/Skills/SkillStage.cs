namespace Kazro.Client.Ui;

/// <summary>
/// Plays a skill again and again before a camera of its own: the clips, effects and sounds of its timelines, against a monster
/// that only flinches. No battle runs, so nothing is reckoned. The floor lies far below the world, in the world's metres.
/// </summary>
public sealed class SkillStage : Component
{
    const int TargetModel = 203;
    const float Depth = -400, Pause = 0.7f, Near = 2.3f, Far = 5, Closest = 1.3f, Fade = 0.15f, CameraSpeed = 3;
    const string Ready = "ready_battle", Flinch = "hit_light", Reel = "hit_heavy";

    /// <summary>Carries camera, light and floor.</summary>
    public Transform uiTrans_set, uiTrans_camera;

    readonly List<StagedEffect> _effects = [];
    readonly List<(float At, Action Do)> _agenda = [];
    CommonModel? _hero, _target;
    Skill? _skill;
    string _voice = "";
    float _time, _distance;

    /// <summary>How many blows have landed since the skill was chosen.</summary>
    public int Hits { get; private set; }

    public void Play(Buddy buddy, Skill skill)
    {
        if (Row<GameData_Model>(UI_Character.GetNowModelId(buddy)) is not { } look) return;
        if (uiTrans_set.Parent is not null)
        {
            uiTrans_set.SetParent(null);
            uiTrans_set.Position = new Vector3(0, Depth, 0);
            uiTrans_set.Rotation = Quaternion.Identity;
            uiTrans_set.LocalScale = Vector3.One;
        }
        uiTrans_set.Object.Active = true;
        _hero = _hero.OrNull() ?? Cast(look);
        _target = _target.OrNull() ?? Cast(Row<GameData_Model>(TargetModel));
        _skill = skill;
        _voice = look.sfxVoiceGroup;
        Hits = 0;
        if (_hero is not null && _target is not null) Begin();
    }

    protected override void OnDisabled()
    {
        Clear();
        if (uiTrans_set == null) return;
        ModelStage.Clear(uiTrans_set);
        _hero = null;
        _target = null;
        uiTrans_set.Object.Active = false;
    }

    protected override void OnDestroyed() => Objects.DestroyNow(uiTrans_set.OrNull()?.Object);

    protected override void Update()
    {
        if (_hero == null || _target == null) return;
        _time += Clock.Delta;
        for (int due; (due = _agenda.FindIndex(entry => entry.At <= _time)) >= 0;)
        {
            Action deed = _agenda[due].Do;
            _agenda.RemoveAt(due);
            deed();
        }
        for (int i = 0; i < _effects.Count; i++)
            if (!Step(_effects[i])) _effects.RemoveAt(i--);
        Vector3 hero = _hero!.Transform.LocalPosition, target = _target!.Transform.LocalPosition;
        // As in a battle, blows push the monster on ahead; only skills pass through it.
        if (_skill!.Data!.type == (int)SkillType.Normal)
            _target.Transform.LocalPosition = target with { Z = MathF.Max(target.Z, hero.Z + Closest) };
        uiTrans_camera.LocalPosition = Vector3.Lerp(uiTrans_camera.LocalPosition, (hero + target) / 2,
            MathF.Min(1, Clock.Delta * CameraSpeed));
    }

    static T? Row<T>(int id) where T : class, DataBase, new() => CharacterPage.Row<T>(id);

    CommonModel? Cast(GameData_Model? row)
    {
        if (row is null || ModelStage.GetModel(row, ModelType.Default) is not { } model) return null;
        Misc.SetParent(model.Transform, uiTrans_set, false);
        model.EnableColliders(false);
        ModelStage.SetLayer(model, uiTrans_set.Object.Layer);
        return model;
    }

    void Clear()
    {
        _agenda.Clear();
        End(static _ => true);
        _effects.Clear();
    }

    void End(Predicate<StagedEffect> which)
    {
        foreach (StagedEffect staged in _effects)
            if (staged.Lives && which(staged)) staged.Effect.Term();
    }

    void Begin()
    {
        Clear();
        _time = 0;
        _distance = Near;
        _agenda.Add((Plan(_skill!.EntryAction, Pause) + 2 * Pause, Begin));
        Stand(_hero!, -_distance / 2, 0);
        Stand(_target!, _distance / 2, 180);
    }

    static void Stand(CommonModel model, float z, float yaw)
    {
        model.Transform.LocalPosition = new Vector3(0, 0, z);
        model.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        if (!model.PlayActionNow(Ready, true, 0, 0)) model.PlayDefault(false, 0);
    }

    /// <summary>
    /// Puts an action on the agenda, and those that further presses would chain to it. Tells when the last one ends.
    /// </summary>
    float Plan(SkillAction? action, float start)
    {
        if (action?.Data.actionName is not [.., string name]) return start;
        if (Assets.Load<ActionData>(ActionData.GetActionFilePath_resource(name)).OrNull()
            ?.ActionLine is not { ListKey: { } keys } line)
        {
            return start;
        }
        SkillAction? next = null;
        foreach (ActionKey key in keys.OrderBy(static key => key.BeginInFrame))
        {
            float at = start + key.BeginInMilliSec / 1000f;
            foreach (ActionEvent happening in key.ListEvent)
            {
                if (happening is ActionEvent_actionCanFinish && next is not null) return Plan(next, at);
                if (happening is ActionEvent_inputRecorder window
                    && window.DictTransLate.TryGetValue(_skill!.EntryAction!.Data.ID, out int id) && id > action.Data.ID)
                {
                    next = _skill.GetAction(id);
                }
                if (happening is ActionEvent_bullet { FlySpeed: > 0 }
                    or ActionEvent_bullet { BulletType: BulletEffectType.Target })
                {
                    _distance = Far;
                }
                _agenda.Add((at, () => Show(happening)));
            }
        }
        float end = start + line.LengthInMilliSec / 1000f;
        _agenda.Add((end, Rest));
        return end;
    }

    void Rest()
    {
        End(static staged => staged.EndsWithAction);
        _hero!.PlayActionNow(Ready, true, Fade, 0);
    }

    void Show(ActionEvent happening)
    {
        switch (happening)
        {
            case ActionEvent_anim anim:
                _hero!.PlayActionNow(anim.AnimName, false, 0, 0);
                break;
            case ActionEvent_effect { EffectName: [not '#', ..] } effect:
                Make(effect.EffectName, _hero![$"{effect.BindPoint}"])
                    ?.Bind(effect.AliasName, !effect.InScene, effect.Follow, effect.EndCondition, 0);
                break;
            case ActionEvent_bullet bullet:
                Transform point = (bullet.BulletType == BulletEffectType.Target ? _target : _hero)![$"{bullet.HostBindPoint}"];
                Make(bullet.EffectName, point)
                    ?.Bind(bullet.AliasName, !bullet.InScene, bullet.Follow, bullet.EndCondition, bullet.FlySpeed);
                break;
            case ActionEvent_turnScheme { TurnScheme: EnumTurnScheme.OnceTarget or EnumTurnScheme.ContinualTarget }:
                _hero!.Transform.Rotation = Rotations.Look(_target!.Transform.Position - _hero.Transform.Position);
                break;
            case ActionEvent_removeEffect remove:
                End(staged => staged.Alias == remove.AliasName);
                break;
        }
    }

    StagedEffect? Make(string? path, Transform point)
    {
        if (_hero!.PlayEffect(path, point, true, -1) is not { } effect) return null;
        if (effect is DCombatKineticSkill && effect.Object.GetComponentBelow<WorldMarker>(inactiveToo: true) is { } goal)
            _hero.Transform.SetPositionAndRotation(goal.CachedTrans.Position, goal.CachedTrans.Rotation);
        if (effect.rotByCharacter) effect.Body.Rotation = _hero.Transform.Rotation * Rotations.FromEuler(effect.rotation);
        if (effect.useAudio && _voice.Length > 0) effect.Object.SendMessage("Message_SetSwitch", _voice);
        var staged = new StagedEffect(effect, point);
        _effects.Add(staged);
        if (effect is DCombatMissileSkill volley)
            for (int i = 0; i < volley.delay.Count; i++)
            {
                int shot = i;
                _agenda.Add((_time + MathF.Min(volley.delay[i], volley.lifeTime - Fade), () => Fire(staged, shot)));
            }
        return staged;
    }

    void Fire(StagedEffect staged, int shot)
    {
        if (staged is not { Lives: true, Effect: DCombatMissileSkill volley }) return;
        WorldMarker[] markers = [.. volley.Object.GetComponentsBelow<WorldMarker>(inactiveToo: true)];
        if (shot < markers.Length) Make(volley.bulletPath[shot], markers[shot].CachedTrans);
    }

    /// <summary>False when the effect is over.</summary>
    bool Step(StagedEffect staged)
    {
        if (!staged.Lives) return false;
        staged.Move(Clock.Delta);
        if (staged.Effect is not DCombatBulletSkill bullet || !staged.Reaches(_target!.Transform.Position)) return true;
        if (bullet.hitCount == 1)
        {
            if (bullet is DCombatMissileSkill { makeOnTerm: true }) Fire(staged, 0);
            bullet.Term();
        }
        if (string.IsNullOrEmpty(bullet.hitEffAsset)) return true;
        Hits++;
        Make(bullet.hitEffAsset, _target[nameof(EnumEffectBindPoint.v_hit)]);
        _target.PlayActionNow(bullet.hitType == HitType.Normal ? Flinch : Reel, false, 0, 0);
        _target.PlayDefault(true, Fade);
        return true;
    }
}
