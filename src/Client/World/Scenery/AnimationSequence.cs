namespace Kazro.Client.World;

/// <summary>Plays its object's clips one after the other.</summary>
public sealed class AnimationSequence : Component
{
    [Authored] string[] _sequences = [];
    public bool lastClipLoop;

    AnimationPlayer? _animation;
    AnimationState? _playing;
    int _index;

    protected override void OnCreated() => _animation = GetComponent<AnimationPlayer>();

    protected override void OnStarted()
    {
        if (!Play(0)) IsOn = false;
    }

    /// <summary>Starts a clip; false when there is none or it is the last one.</summary>
    public bool Play(int index)
    {
        if (index >= _sequences.Length || _animation.OrNull()?.Find(_sequences[index]) is not { } state) return false;
        bool isLast = index == _sequences.Length - 1;
        _playing = _animation!.Play(state.Name, loops: isLast && lastClipLoop);
        _index = index;
        return !isLast;
    }

    protected override void Update()
    {
        if (_playing is { IsEnabled: false } && !Play(_index + 1)) IsOn = false;
    }
}
