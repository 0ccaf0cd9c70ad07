using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>
/// One figure's own measures. Bodies and clothes are made once, for the rig as it is; here they are stretched bone by bone, so
/// that the same coat fits a child and a smith.
/// </summary>
sealed class Proportions
{
    readonly Rig _rig;
    readonly Vector3[] _from, _to, _scales;
    readonly float _lift;

    public Proportions(Rig rig, IReadOnlyDictionary<string, Vector3> scales, float size)
    {
        _rig = rig;
        Size = size;
        _from = [.. rig.Bones.Select(static bone => bone.Place)];
        _to = new Vector3[_from.Length];
        _scales = new Vector3[_from.Length];
        for (int i = 0; i < _from.Length; i++)
        {
            Rig.Bone bone = rig.Bones[i];
            _scales[i] = scales.GetValueOrDefault(bone.Name, bone.Rides ? _scales[bone.Parent] : Vector3.One);
            _to[i] = bone.Parent < 0 ? bone.Place : _to[bone.Parent] + _scales[bone.Parent] * (bone.Place - _from[bone.Parent]);
        }
        // Whoever has longer legs stands higher: the soles stay on the ground.
        int foot = rig.Find("footL");
        _lift = foot < 0 ? 0 : _from[foot].Y * _scales[foot].Y - _to[foot].Y;
    }

    /// <summary>The whole figure's.</summary>
    public float Size { get; }

    /// <summary>How high the hips stand compared with the rig's own: what clips carry about is scaled by it.</summary>
    public float Stature => _rig.Find("hips") is >= 0 and var hips && _from[hips].Y > 0 ? Of(hips).Y / _from[hips].Y : Size;

    /// <summary>Where a bone is.</summary>
    public Vector3 Of(int bone) => (_to[bone] + new Vector3(0, _lift, 0)) * Size;

    /// <summary>Where a point goes that hangs on a bone; -1 for the model itself.</summary>
    public Vector3 Move(Vector3 point, int bone) =>
        bone < 0 ? point * Size : (_to[bone] + _scales[bone] * (point - _from[bone]) + new Vector3(0, _lift, 0)) * Size;

    public Vector3 Turn(Vector3 normal, int bone) => bone < 0 ? normal : normal / _scales[bone];
}
