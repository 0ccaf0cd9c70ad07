namespace Kazro.Client.World;

/// <summary>A volume that hands each entry on to triggers that it draws by weight.</summary>
public sealed class RandomTrigger : TriggerVolume
{
    [Authored]
    public sealed class TriggerData
    {
        public WorldTrigger? worldTrigger;
        public float randomValue;
    }

    public TriggerData[] triggerGroup = [];
    /// <summary>Draws for each entry; the same trigger may come twice.</summary>
    public int totalRandomCount;
    /// <summary>Without it all of them are entered.</summary>
    public bool openRandom = true;

    readonly List<TriggerData> selectTriggers = [];

    public RandomTrigger() => destroyAfterEntered = true;

    public override void CharacterEnter(Character? incomer, Collider? other)
    {
        selectTriggers.Clear();
        if (!openRandom) selectTriggers.AddRange(triggerGroup);
        else
        {
            selectTriggers.AddRange(WeightedPick.Draw([.. triggerGroup.Select(static one => one.randomValue)], totalRandomCount)
                .Select(i => triggerGroup[i]));
        }
        foreach (TriggerData drawn in selectTriggers) drawn.worldTrigger.OrNull()?.CharacterEnter(incomer, other);
        List(incomer);
        if (destroyAfterEntered) Objects.Destroy(Object);
    }

    public override void CharacterExit(Character incomer, Collider? other)
    {
        foreach (TriggerData drawn in selectTriggers) drawn.worldTrigger.OrNull()?.CharacterExit(incomer, other);
        _incomers.Remove(incomer);
    }
}
