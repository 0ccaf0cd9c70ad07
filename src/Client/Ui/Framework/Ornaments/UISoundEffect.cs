namespace Kazro.Client.Ui;

public enum EnumUiseType { Enable, Disable, Button, TextChange, Scroll }

/// <summary>Plays the sound that its object carries when something happens there.</summary>
public sealed class UISoundEffect : Component, IClickHandler
{
    /// <summary>What is hidden as soon as it was made says nothing.</summary>
    const float Quiet = 0.5f;

    public EnumUiseType Type;
    /// <summary>Units scrolled from one sound to the next.</summary>
    public int OffSetPerPlay = 50;

    double _awakeTime;
    Label? _label;
    string _lastLabelString = "";
    Panel? _panel;
    Vector2 _panelLastOffsetXY;

    void Play() { if (SceneSingleton<AudioMgr>.Valid()) Signals.Find<Signal_EffectAudioPlay>()?.Invoke(Object); }

    protected override void OnCreated()
    {
        _awakeTime = Clock.RealTime;
        if (Type == EnumUiseType.Scroll) FindPanel();
        if (Type != EnumUiseType.TextChange) return;
        _label = GetComponent<Label>();
        if (_label != null) _lastLabelString = _label!.Text;
    }

    void FindPanel()
    {
        _panel = GetComponent<Panel>();
        if (_panel != null) _panelLastOffsetXY = _panel!.ClipOffset;
    }

    protected override void OnEnabled() { if (Type == EnumUiseType.Enable) Play(); }
    protected override void OnDisabled() { if (Type == EnumUiseType.Disable && Clock.RealTime - _awakeTime > Quiet) Play(); }
    public void OnClick() { if (Type == EnumUiseType.Button) Play(); }

    protected override void Update()
    {
        if (Type == EnumUiseType.TextChange && _label != null && _label!.Text != _lastLabelString)
        {
            _lastLabelString = _label.Text;
            Play();
        }
        if (Type != EnumUiseType.Scroll) return;
        if (_panel == null) { FindPanel(); return; }
        Vector2 way = Vector2.Abs(_panel!.ClipOffset - _panelLastOffsetXY);
        if (Math.Max(way.X, way.Y) <= OffSetPerPlay) return;
        _panelLastOffsetXY = _panel.ClipOffset;
        Play();
    }
}
