namespace Kazro.Client.World;

/// <summary>Acts on entry, or, where int 0 is 0, when a key is released inside.</summary>
public abstract class KeyedTriggerFunc : TriggerFunc
{
    const string AnyKey = "Void";

    bool _isListening;

    /// <summary>The text slot that names the key.</summary>
    protected virtual int KeySlot => 0;

    protected abstract void Act();

    protected virtual bool Matches(string key) => _param.GetString(KeySlot) is var wanted && (wanted == key || wanted == AnyKey);

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (_param.GetInt(0) != 0) Act();
        else Listen(true);
        return true;
    }

    public override void CharacterExit(Character character, Collider? other) => Listen(false);
    public override void Dispose() => Listen(false);

    protected void Listen(bool listen)
    {
        if (listen == _isListening) return;
        _isListening = listen;
        if (listen) Signals.Subscribe<Signal_Input__KeyRelease>(OnKeyRelease);
        else Signals.Unsubscribe<Signal_Input__KeyRelease>(OnKeyRelease);
    }

    void OnKeyRelease(int index, string key)
    {
        if (_isListening && Matches(key) && WorldTargetInput.IsForWorld(index, key)) Act();
    }
}
