namespace Kazro.Client.World;

/// <summary>Runs on the path behind the character and looks at it.</summary>
public sealed class CameraSchemaFunc_004 : CameraSchemaFunc
{
    public override void CalcPhase2(Transform target, float lag, Vector3 rotation, Vector3 offset,
        ref Vector3 pos, ref Vector3 dir,
        ref Vector3 dest, ref Quaternion rot)
    {
        dest = pos + offset - dir * lag;
        rot = Exact.Multiply(Rotations.Look(Flat(target.Position - dest)), Rotations.FromEuler(rotation));
    }
}
