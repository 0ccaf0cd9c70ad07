/*
 * Plays out a fighter's death. DCombaterStateHit stores the timeline's name in
 * hitParams.failAction just before it returns State.Fail, and Begin here takes that timeline.
 * Update advances it, while the handlers set up in the constructor act on its signals. Once no
 * timeline is held, Update calls RequestFail and returns State.Null.
 */
namespace Kazro.Client.Combat;

/// <summary>
/// The fighter falls: it plays the timeline that its last hit named, and then asks to be taken out of the battle.
/// </summary>
public sealed class DCombaterStateFail : DCombaterState
{
    ActionData? _actionData;

    public DCombaterStateFail()
    {
        Hear<Combat_PlayAction>(actionName => Model?.PlayActionNow(actionName, false, SoftFade, 0));
        Hear<Combat_FireBullet>((name, alias, point, endWithAction, followPos, followRot, id, type, effName, effAlias, effPoint,
            speed) => CreateBullet(name, alias, point, endWithAction, followPos, followRot, id, type, effName, effAlias,
                effPoint, null, speed, null));
        Hear<Combat_PlayEffect>(CreateEffect);
        Hear<Combat_RemoveEffect>(RemoveEffect);
    }

    public override byte Priority => StatePriority_Fail;
    public override State Type => State.Fail;

    protected override void Begin()
    {
        DCombater self = Self;
        bool isBoss = _core.BindChar.Trait.Check(TagEnum.BOSS);
        // The name can be empty, for one slain without a fall of its own. If this yields null, the
        // first Update requests removal at once.
        _actionData = TakeTimeline(_core.hitParams.failAction);
        Model?.StopMove(false);
        Signals.Find<Signal_Combat__CombaterFail>()?.Invoke(self);
        if (isBoss) Signals.Find<Signal_Combat__BOSSFail>()?.Invoke();
        if (self.InManual) Signals.Find<Signal_Combat__FailBegin>()?.Invoke(self);
    }

    public override State Update(float deltaTime)
    {
        DCombater self = Self;
        // The field goes by ref, so Advance can clear it.
        if (_actionData is not null) return Advance(ref _actionData, deltaTime) ? State.Fail : self.State;
        self.RequestFail();
        return State.Null;
    }

    protected override void End()
    {
        if (_core.InManual) Signals.Find<Signal_Combat__FailEnd>()?.Invoke(Self);
        GiveBack(ref _actionData);
    }
}
