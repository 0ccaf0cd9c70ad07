namespace Kazro.Client.Ui;

/// <summary>Counts a label up or down to its value, once it is fully shown.</summary>
public sealed class IncreaseNumber : Component
{
    const float _TIME_INCREASE = 0.5f;

    Label? _label;
    string _formatStr = "{0}";
    long _numFrom, _numTo;
    bool _isTime;
    double _beginTime;
    Action<float>? _callBack_phaseChange;

    /// <param name="in_formatStr">Its {0} becomes the number.</param>
    /// <param name="in_cb">Told how far the count is, 0 to 1.</param>
    public void SetNumber(Label? in_label, string in_formatStr, long in_from, long in_to,
        Action<float>? in_cb, float in_delayTime) =>
        Begin(in_label, in_formatStr, in_from, in_to, in_cb, in_delayTime, false);

    public void SetTime(Label? in_label, string in_formatStr, long in_fromSec, long in_toSec,
        Action<float>? in_cb, float in_delayTime) =>
        Begin(in_label, in_formatStr, in_fromSec, in_toSec, in_cb, in_delayTime, true);

    void Begin(Label? label, string format, long from, long to, Action<float>? told, float delay, bool isTime)
    {
        if (label == null) return;
        _label = label;
        _formatStr = format;
        _numFrom = from;
        _numTo = to;
        _isTime = isTime;
        _callBack_phaseChange = told;
        _beginTime = Clock.RealTime + delay;
        Show(from);
        _callBack_phaseChange?.Invoke(0);
    }

    void Show(long number) =>
        _label!.Text = string.Format(_formatStr, _isTime ? GLMisc.FormTimeStringInHour(number) : GLMisc.FormDigitString(number));

    protected override void Update()
    {
        if (_beginTime == 0 || _label == null) return;
        if (_label!.Alpha != 1) _beginTime = Clock.RealTime;
        float phase = Math.Clamp((float)(Clock.RealTime - _beginTime) / _TIME_INCREASE, 0, 1);
        if (phase == 1) _beginTime = 0;
        Show(phase == 1 ? _numTo : (long)double.Lerp(_numFrom, _numTo, phase));
        _callBack_phaseChange?.Invoke(phase);
    }
}
