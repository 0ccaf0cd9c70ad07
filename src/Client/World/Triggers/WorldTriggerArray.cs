namespace Kazro.Client.World;

/// <summary>The triggers of one game scene.</summary>
public sealed class WorldTriggerArray : SceneComponentArray<WorldTrigger>
{
    readonly List<WorldTrigger> _list = [];

    protected override void Init()
    {
        _list.Clear();
        _list.AddRange(array);
    }

    protected override void Term() { }

    /// <summary>The characters that its triggers can let appear.</summary>
    public IEnumerable<int> Monsters() => _list.Where(static trigger => trigger.triggerEvent == TriggerFuncGenMonster.Kind)
        .SelectMany(static trigger => trigger.param.intParams.Skip(1).Take(trigger.param.GetInt(0))).Distinct();

    /// <summary>Of the first trigger under the player that starts a story by a key; -1 for none.</summary>
    public int GetNowPlayerAffectedTriggerPriority()
    {
        if (Singleton<CharacterManager>.Get().Target.OrNull()?.ActiveModel.OrNull()?.GetComponent<Collider>() is not { } body)
            return -1;
        foreach (WorldTrigger trigger in _list)
        {
            if (trigger == null || !trigger!.Object.IsActiveInTree || trigger.triggerEvent != TriggerFuncDramaSelector.Kind)
                continue;
            if (trigger.GetComponent<Collider>() is not { } volume || !volume.WorldBounds.Intersects(body.WorldBounds)) continue;
            if (trigger.param.intParams is [0, _, var priority, ..]) return priority;
        }
        return -1;
    }
}
