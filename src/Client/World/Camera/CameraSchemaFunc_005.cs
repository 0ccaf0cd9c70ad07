using System.Globalization;

namespace Kazro.Client.World;

/// <summary>
/// Keeps the characters of two players in view. Its setting is how far, in degrees, the second may be off the middle.
/// </summary>
public sealed class CameraSchemaFunc_005 : CameraSchemaFunc
{
    const float StandardFov = 20;

    readonly Character?[] _targets = new Character?[2];
    float _maxCharFov = StandardFov;

    public override void Init(WorldCameraRouter router, List<CameraPath> paths)
    {
        base.Init(router, paths);
        _maxCharFov = StandardFov;
        Array.Clear(_targets);
        Signals.Subscribe<Signal_World__TargetChange>(OnWorldTarget);
        Signals.Subscribe<Signal_Input__TargetChange>(OnInputTarget);
    }

    public override void Dispose()
    {
        Signals.Unsubscribe<Signal_World__TargetChange>(OnWorldTarget);
        Signals.Unsubscribe<Signal_Input__TargetChange>(OnInputTarget);
    }

    public override void ParseParam(string extraParam)
    {
        if (float.TryParse(extraParam.Split(';')[0], CultureInfo.InvariantCulture, out float fov)) _maxCharFov = fov;
    }

    public override void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        if (_targets[0] == null || _targets[1] == null)
        {
            if ((_targets[0].OrNull() ?? _targets[1].OrNull()) is { } alone) pos = alone.Position;
            return;
        }
        if (Rig is not { } rig) return;
        Vector3 ahead = Flat(Exact.Rotate(Vector3.UnitZ, rig.Rotation));
        float first = Exact.Dot(Flat(_targets[0]!.Position - rig.Position), ahead);
        float second = Exact.Dot(Flat(_targets[1]!.Position - rig.Position), ahead);
        // One of them is behind the camera: look from the other one.
        bool swaps = first * second < 0;
        if (swaps) Array.Reverse(_targets);
        CheckAndAimTargets(_targets, _maxCharFov, ref pos, ref dir);
        if (swaps) Array.Reverse(_targets);
    }

    void OnWorldTarget(Character? target) => _targets[0] = target;

    void OnInputTarget(int index, Character? target)
    {
        if (index is 0 or 1) _targets[index] = target;
    }
}
