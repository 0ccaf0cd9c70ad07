namespace Kazro.Client.Ui;

/// <summary>Shows an object while the input field on its own object is empty and nobody types there.</summary>
public sealed class UIInputPlaceholder : Component
{
    [Optional] public SceneObject? Placeholder;

    InputField? _input;

    protected override void OnEnabled()
    {
        _input = GetComponent<InputField>();
        if (_input is null) return;
        _input.Change.Add(OnChange);
        _input.Select.Add(OnSelect);
        Refresh();
    }

    protected override void OnDisabled()
    {
        if (_input == null) return;
        _input!.Change.Remove(OnChange);
        _input.Select.Remove(OnSelect);
    }

    void OnChange(string value) => Refresh();
    void OnSelect(bool selected) => Refresh();

    void Refresh()
    {
        if (Placeholder == null || _input == null) return;
        _input!.Prepare();
        Placeholder!.Active = _input.Value.Length == 0 && !_input.IsSelected;
    }
}
