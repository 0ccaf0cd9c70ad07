namespace Kazro.Client.Battle;

/// <summary>
/// The state of a battle as one number, to hold two runs against each other. Left out is what only a fighter's own client
/// knows: its points and what its tree has in mind.
/// </summary>
public static class StepHash
{
    const ulong Start = 14695981039346656037, Prime = 1099511628211;

    public static ulong Of(DCombatManager battle)
    {
        ulong hash = Mix(Start, battle.Draws);
        foreach (DCombater combater in battle.GetCombaterPool())
        {
            hash = Mix(hash, combater.RemoteSerial, (long)combater.State, combater.StateNum, combater.Hp,
                combater.Qp, combater.BuffCount);
            hash = Mix(hash, combater.TimeScale, combater.TimeScaleTimeLeft, combater.ActionTimeScale,
                combater.ActionTimeScaleTimeLeft);
            if (combater.BindChar is { Position: var pos, Rotation: var rot })
                hash = Mix(hash, pos.X, pos.Y, pos.Z, rot.X, rot.Y, rot.Z, rot.W);
        }
        return hash;
    }

    static ulong Mix(ulong hash, params ReadOnlySpan<long> values)
    {
        foreach (long value in values) hash = BitOperations.RotateLeft((hash ^ (ulong)value) * Prime, 29);
        return hash;
    }

    static ulong Mix(ulong hash, params ReadOnlySpan<float> values)
    {
        foreach (float value in values) hash = Mix(hash, (long)BitConverter.SingleToInt32Bits(value));
        return hash;
    }
}
