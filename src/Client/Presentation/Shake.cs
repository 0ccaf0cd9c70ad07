namespace Kazro.Client.Presentation;

/// <summary>The pulse of a pressed button.</summary>
public sealed class Shake : Component
{
    const float _SHAKE_TIME = 0.2f, Growth = 0.1f;

    double _shakeStart;

    public void Go() => _shakeStart = Clock.RealTime;

    protected override void Update()
    {
        if (_shakeStart <= 0) return;
        float e = (float)(Clock.RealTime - _shakeStart);
        if (e > _SHAKE_TIME)
        {
            _shakeStart = 0;
            Transform.LocalScale = Vector3.One;
            return;
        }
        float half = _SHAKE_TIME / 2, size = 1 + Growth * (e < half ? e : _SHAKE_TIME - e) / half;
        Transform.LocalScale = Transform.LocalScale with { X = size, Y = size };
    }
}
