namespace Kazro.Client.World;

/// <summary>
/// Starts a story. Ints: the mode, 1 to wait a while after the last story, the priority; texts: the selector, the key, the
/// selector of the exit.
/// </summary>
public sealed class TriggerFuncDramaSelector : KeyedTriggerFunc
{
    public const string Kind = "DramaSelector";

    protected override bool Matches(string key) => key == _param.GetString(1);

    protected override void Act() => Start(_param.GetString(0));

    public override void CharacterExit(Character character, Collider? other)
    {
        base.CharacterExit(character, other);
        if (_param.GetString(2) is { Length: > 0 } selector) Start(selector);
    }

    void Start(string selector)
    {
        int priority = _param.GetInt(2);
        if (InterActiveObject.GetEnabledPriority() > priority || WorldUse.TriggerPriority > priority) return;
        WorldUse.StartStory(selector, _param.GetInt(1) == 1);
    }
}
