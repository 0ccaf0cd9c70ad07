namespace Kazro.Client.Presentation;

/// <summary>Pooled widgets, one for a character at most; those not kept in a frame go back to the pool.</summary>
sealed class FloatingWidgets<T>(string name) where T : UIComponentBase
{
    readonly Dictionary<uint, T> _bySerial = [];
    readonly List<uint> _checkedIds = [], _removeIds = [];

    public Dictionary<uint, T>.ValueCollection All => _bySerial.Values;

    public T? Of(Character character) => _bySerial.GetValueOrDefault(character.RemoteSerial).OrNull();

    public T? Take(Character character, Transform parent) =>
        GLMisc.GetUIComponent<T>(name, parent) is { } widget ? _bySerial[character.RemoteSerial] = widget : null;

    public void Keep(Character character) => _checkedIds.Add(character.RemoteSerial);

    /// <summary>Gives back all that haven't been kept since the last call.</summary>
    public void ReleaseOthers()
    {
        foreach (uint serial in _bySerial.Keys)
            if (!_checkedIds.Contains(serial)) _removeIds.Add(serial);
        foreach (uint serial in _removeIds)
            if (_bySerial.Remove(serial, out T? widget)) GLMisc.ReleaseUIComponent(widget);
        _removeIds.Clear();
        _checkedIds.Clear();
    }
}
