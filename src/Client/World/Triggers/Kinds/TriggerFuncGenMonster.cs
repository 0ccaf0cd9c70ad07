namespace Kazro.Client.World;

/// <summary>
/// Lets a group of monsters appear. Ints: their number, their characters, the camp; floats: their delays; texts: the group's
/// code, their markers; asset 0: an effect.
/// </summary>
public sealed class TriggerFuncGenMonster : TriggerFunc
{
    public const string Kind = "GenMonster";

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        WorldMarkerArray? markers = SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMarkerArray;
        int count = _param.GetInt(0);
        List<GroupMember> members = [];
        for (int i = 0; i < count; i++)
        {
            string name = _param.GetString(i + 1);
            if (markers?[name] is { } marker)
                members.Add(new GroupMember(_param.GetInt(i + 1), marker.CachedTrans, _param.GetFloat(i)));
            else Debug.LogError("missing marker: " + name);
        }
        Signals.Find<Signal_Play_GroupRisk__AddTutorial>()?.Invoke(_trigger.triggerID);
        CharacterGroup.Create(_param.GetString(0), _param.GetInt(count + 1) is not 0 and var camp ? (Camp)camp : Camp.Blue,
            members, CharacterTag.Zero, null);
        if (_param.GetAssetPath(0) is { Path.Length: > 0 } effect)
            SceneSingleton<EffectMgr>.Get()?.PlayEffect(effect, null, null);
        return true;
    }
}
