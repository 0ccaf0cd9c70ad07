using System.Globalization;

namespace Kazro.Client.World;

/// <summary>
/// Keeps the character and its nearest enemy in view. Its settings: the enemies' alias, "*" for any; how far they may be off the
/// middle.
/// </summary>
public sealed class CameraSchemaFunc_006 : CameraSchemaFunc
{
    const float StandardFov = 20;

    readonly Character?[] _targets = new Character?[2];
    string _targetAlias = "";
    float _maxCharFov = StandardFov;

    public override void Init(WorldCameraRouter router, List<CameraPath> paths)
    {
        base.Init(router, paths);
        _targetAlias = "";
        _maxCharFov = StandardFov;
        Array.Clear(_targets);
        Signals.Subscribe<Signal_World__TargetChange>(OnTargetChange);
    }

    public override void Dispose() => Signals.Unsubscribe<Signal_World__TargetChange>(OnTargetChange);

    public override void SetActive(bool active)
    {
        if (!active) _targets[1] = null;
    }

    public override void ParseParam(string extraParam)
    {
        string[] parts = extraParam.Split(';');
        _targetAlias = parts[0];
        if (parts.Length > 1 && float.TryParse(parts[1], CultureInfo.InvariantCulture, out float fov)) _maxCharFov = fov;
    }

    public override void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        IdentifyEnemy();
        if (_targets[0] != null && _targets[1] != null) CheckAndAimTargets(_targets, _maxCharFov, ref pos, ref dir);
        else if ((_targets[0].OrNull() ?? _targets[1].OrNull()) is { } alone) pos = alone.Position;
    }

    void OnTargetChange(Character? target) => _targets[0] = target;

    /// <summary>What the character attacks, else the nearest enemy.</summary>
    void IdentifyEnemy()
    {
        if (CombaterOf(_targets[0]) is not { } own) return;
        if (CombaterOf(_targets[1]) is not { InvalidOrFail: false, Cloaking: false }) _targets[1] = null;
        if (own.SkillTarget is { InvalidOrFail: false, Cloaking: false } attacked)
        {
            if (_targetAlias == "*" || attacked.BindChar.OrNull()?.Data?.alias == _targetAlias) _targets[1] = attacked.BindChar;
            return;
        }
        if (_targets[1] == null) _targets[1] = FindTarget(own, _targetAlias);
    }
}
