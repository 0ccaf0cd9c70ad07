namespace Kazro.Client.Ui;

/// <summary>Lets a filled sprite swing around an amount.</summary>
public sealed class SpringLine : Component
{
    public float To, MaxOffset = 0.2f;
    /// <summary>Seconds from one turn to the next.</summary>
    public float CircleTime = 0.5f;

    Sprite? _sprite;
    double _time;
    float _begin, _nowFrom, _nowTo;
    int counter;

    protected override void OnCreated()
    {
        _sprite = GetComponent<Sprite>();
        To = Math.Clamp(To, 0, 1);
        CircleTime = Math.Max(0.1f, CircleTime);
        MaxOffset = Math.Clamp(MaxOffset, 0, 0.5f);
        if (_sprite != null) _begin = _nowFrom = _sprite!.FillAmount;
        _nowTo = To;
    }

    protected override void Update()
    {
        if (_sprite == null) return;
        if (_time == 0) _time = Clock.RealTime;
        float passed = (float)(Clock.RealTime - _time) / CircleTime;
        if (passed < 1)
        {
            _sprite!.FillAmount = float.Lerp(_nowFrom, _nowTo, passed);
            return;
        }
        _time = 0;
        counter++;
        _sprite!.FillAmount = _nowFrom = _nowTo;
        float around = counter % 2 == 1 ? _begin : To;
        _nowTo = Math.Clamp(around + MaxOffset * (2 * Random.Shared.NextSingle() - 1), 0, 1);
    }
}
