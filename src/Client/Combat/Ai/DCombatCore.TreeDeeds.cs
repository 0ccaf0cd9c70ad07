namespace Kazro.Client.Combat;

// What else trees let a fighter do: buffs, looks, a boss's tricks, summons. Names and parameters are their contract.
public sealed partial class DCombatCore
{
    const string _LEFT_COLLIDER_NODE_NAME = "Rig02 L Hand", _RIGHT_COLLIDER_NODE_NAME = "Rig02 R Hand";
    const float CrossFade = 0.3f;

    readonly Dictionary<string, CommonEffect?> _effectsBehaviour = [];
    BoxCollider? _leftHandBC, _rightHandBC;

    CommonModel? Model => _bindChar.OrNull()?.ActiveModel.OrNull();

    /// <summary>Gives itself a buff for that many seconds; a negative id takes it away.</summary>
    public void AddBuff(int param0, float param1)
    {
        if (param0 > 0) Self.CreateBuff(param0, param1, Self.SnapshotCombatContext());
        else if (param0 < 0) Self.DestroyBuff(-param0);
    }

    public void WatchOn(string scriptName, string funcName, float timeInterval) =>
        Self.RequestWatchOn(scriptName, funcName, timeInterval);

    public void ActiveAnim(string param0) => Model?.PlayActionNow(param0, false, CrossFade, 0);

    /// <summary>A name stays taken until <see cref="Effect_remove"/>, also when its effect is long over.</summary>
    public void Effect_play(string in_name, string in_bindPoint, bool in_followPos, bool in_followRot, float in_lifeTime)
    {
        if (_effectsBehaviour.ContainsKey(in_name) || Model is not { } model) return;
        _effectsBehaviour[in_name] = Self.CreateEffect("Prefab/Effect/" + in_name, "", model[in_bindPoint], in_followPos,
            in_followRot, DCombatDefine.EffectSource.AI, in_lifeTime);
    }

    // Through the fighter: an effect that is over may already serve somebody else.
    public void Effect_remove(string param0)
    {
        if (_effectsBehaviour.Remove(param0, out CommonEffect? effect) && effect != null) Self.DestroyEffect(effect!);
    }

    public void SetSelfVisible(bool is_visible) => Model?.Show(is_visible);

    public void Change_self_layer(string param0)
    {
        if (param0 is not ("Character0" or "Character1")) return;
        layerApplied.Remove(Layers.Character0);
        layerApplied.Remove(Layers.Character1);
        layerApplied.Add(param0 == "Character0" ? Layers.Character0 : Layers.Character1);
        ApplyLayer();
    }

    public void BossRobot_changeDefaultAction(string param0)
    {
        if (Model is { } model && !(model.DefaultAction == param0 && model.InDefaultAction()))
            model.ChangeDefaultActionName(param0);
    }

    /// <param name="param0">The left hand can be hit; else the right.</param>
    public void BossRobot_changeHandCollider(bool param0)
    {
        if (Model is not { } model) return;
        if (_leftHandBC == null || _rightHandBC == null)
        {
            foreach (BoxCollider box in model.Object.GetComponentsBelow<BoxCollider>(inactiveToo: true))
            {
                if (box.Object.Name == _LEFT_COLLIDER_NODE_NAME) _leftHandBC = box;
                else if (box.Object.Name == _RIGHT_COLLIDER_NODE_NAME) _rightHandBC = box;
            }
        }
        if (_leftHandBC != null && _rightHandBC != null) (_leftHandBC!.IsOn, _rightHandBC!.IsOn) = (param0, !param0);
    }

    public void BossRobot_lockDir() => Model?.RotateEnabled = false;

    public void BossRobot_lockPos() => Model?.MoveEnabled = false;

    public void Boss_talk([Names("text")] List<string> talk_string, List<Vector3> talk_time, bool dark_side)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ScenarioText);
        UIMgr.CmdUI<UICmd_UI_ScenarioText__SetContent>.Send(talk_string, talk_time, dark_side);
    }

    public void Tutorial_UI_Highlight(string ui_name, string anchor_point) => UI_Tutorial.Highlight(ui_name, anchor_point);

    public void Summon_monster(string group_name, [Names("GameData_Character")] int monster_id, string marker_name,
        float delay_time, int camp_num)
    {
        if (SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMarkerArray?[marker_name].OrNull() is not { } marker)
            return;
        GroupMember member = new(monster_id, marker.CachedTrans, delay_time) { Token = _bindChar.RemoteSerial };
        CharacterGroup.Create(group_name, (Camp)camp_num, [member], CharacterTag.Zero, null);
    }
}
