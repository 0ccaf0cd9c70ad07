namespace Kazro.Client.World;

/// <summary>
/// Pulls monsters to its middle, by float 0 metres a second. It goes by frames: not for battles that several machines compute.
/// </summary>
public sealed class TriggerFuncForceField : TriggerFunc
{
    readonly List<Character> _incomers = [];

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (character is not null && character.Trait.Check(TagEnum.Monster, TagEnum.MonsterElite)
            && !_incomers.Contains(character))
        {
            _incomers.Add(character);
        }
        return true;
    }

    public override void CharacterExit(Character character, Collider? other) => _incomers.Remove(character);
    public override void Dispose() => _incomers.Clear();

    public override void Update()
    {
        Vector3 center = _col.WorldBounds.Center;
        float pull = _param.GetFloat(0) * Clock.Delta;
        foreach (Character character in _incomers)
        {
            if (character.OrNull()?.ActiveModel.OrNull() is not { } model) continue;
            Vector3 from = character.Position, target = center with { Y = from.Y };
            model.Hop(Exact.Distance(from, target) > pull ? from + Exact.Normalize(target - from) * pull : target, keepDir: true);
        }
    }
}
