namespace Kazro.Client.Combat;

// The four pools of points. SP pays for skills and guarding, DP for dodging, RP for the ultimate; full QP breaks a monster.
// What a command under way will cost is reserved, so that the next can't spend it too.
public sealed partial class DCombater
{
    /// <summary>Seconds after which a command that was sent won't come back any more.</summary>
    const float ReservationTime = 3;

    int _lockedSp, _lockedDp, _lockedRp;
    float _dpIncRemainder, _rpDecRemainder, _qpDecRemainder;
    float _qpHoldTime, _reservedTimeLeft;

    public int Sp { get; private set; }
    public int Dp { get; private set; }
    public int Rp { get; private set; }
    public int Qp { get; private set; }
    public int MaxSp => Total(CharacterAttribKey.SP);
    public int MaxDp => Total(CharacterAttribKey.DP);
    public int MaxRp => Total(CharacterAttribKey.RP);
    public int MaxQp => Total(CharacterAttribKey.QP);

    public void EarnSp(int value) => SetSp(Within(Sp + value, MaxSp));
    public void EarnDp(int value) => SetDp(Within(Dp + value, MaxDp));
    public void EarnRp(int value) => SetRp(Within(Rp + value, MaxRp));

    public void EarnQp(int value)
    {
        if (value > 0) _qpHoldTime = QPHoldTime / 1000f;
        int points = Within(Qp + value, MaxQp);
        if (points == Qp) return;
        Qp = points;
        Signals.Find<Signal_Combat__QpChange>()?.Invoke(this, points);
    }

    public bool CheckSp(DCombatSkill state) => Sp >= state.UseSP + _lockedSp;
    public bool CheckDp(DCombatSkill state) => Dp >= state.UseDP + _lockedDp;
    public bool CheckRp(DCombatSkill state) => Rp >= state.UseRP + _lockedRp;

    public void LockSp(DCombatSkill state)
    {
        _lockedSp += state.UseSP;
        _reservedTimeLeft = ReservationTime;
    }
    public void LockDp(DCombatSkill state)
    {
        _lockedDp += state.UseDP;
        _reservedTimeLeft = ReservationTime;
    }
    /// <summary>Replaces an earlier reservation.</summary>
    public void LockRp(DCombatSkill state)
    {
        _lockedRp = state.UseRP;
        _reservedTimeLeft = ReservationTime;
    }

    public void UnlockSp(DCombatSkill state) => _lockedSp = Math.Max(0, _lockedSp - state.UseSP);
    public void UnlockDp(DCombatSkill state) => _lockedDp = Math.Max(0, _lockedDp - state.UseDP);
    public void UnlockRp(DCombatSkill state) => _lockedRp = Math.Max(0, _lockedRp - state.UseRP);

    public void ConsumeSp(DCombatSkill state)
    {
        UnlockSp(state);
        SetSp(Sp - state.UseSP);
    }

    public void ConsumeDp(DCombatSkill state)
    {
        UnlockDp(state);
        SetDp(Dp - state.UseDP);
    }

    public void ConsumeRp(DCombatSkill state)
    {
        UnlockRp(state);
        SetRp(Rp - state.UseRP);
    }

    public void UpdateDp(float deltaTime)
    {
        if (_attributes.Get(CharacterAttribKey.DPInc) is not 0 and int rate)
            EarnDp(WholePoints(rate, deltaTime, ref _dpIncRemainder));
    }

    /// <summary>A full pool stays.</summary>
    public void UpdateRp(float deltaTime)
    {
        if (Rp < MaxRp && _attributes.Get(CharacterAttribKey.RPDec) is not 0 and int rate)
            EarnRp(-WholePoints(rate, deltaTime, ref _rpDecRemainder));
    }

    /// <summary>A full pool stays, and any pool for a while after a gain.</summary>
    public void UpdateQp(float deltaTime)
    {
        if (_qpHoldTime > 0) _qpHoldTime -= deltaTime;
        else if (Qp < MaxQp && _attributes.Get(CharacterAttribKey.QPDec) is not 0 and int rate)
            EarnQp(-WholePoints(rate, deltaTime, ref _qpDecRemainder));
    }

    static int Within(int points, int most) => Math.Max(0, Math.Min(points, most));

    static int WholePoints(int rate, float deltaTime, ref float remainder)
    {
        float gained = rate * deltaTime;
        float points = gained + remainder, whole = MathF.Floor(points);
        remainder = points - whole;
        return (int)whole;
    }

    void SetSp(int points)
    {
        if (points == Sp) return;
        Sp = points;
        Signals.Find<Signal_Combat__SpChange>()?.Invoke(this, points);
    }

    void SetDp(int points)
    {
        if (points == Dp) return;
        Dp = points;
        Signals.Find<Signal_Combat__DpChange>()?.Invoke(this, points);
    }

    void SetRp(int points)
    {
        if (points == Rp) return;
        Rp = points;
        Signals.Find<Signal_Combat__RpChange>()?.Invoke(this, points);
    }

    void TellPoints()
    {
        Signals.Find<Signal_Combat__SpChange>()?.Invoke(this, Sp);
        Signals.Find<Signal_Combat__DpChange>()?.Invoke(this, Dp);
        Signals.Find<Signal_Combat__RpChange>()?.Invoke(this, Rp);
    }

    // A message that was lost would keep its points for ever.
    void ExpireReservations(float deltaTime)
    {
        if (_reservedTimeLeft <= 0) return;
        _reservedTimeLeft -= deltaTime;
        if (_reservedTimeLeft <= 0) _lockedSp = _lockedDp = _lockedRp = 0;
    }
}
