namespace Kazro.Client.Combat;

/// <summary>Puts the attacker at its first marker, looking the way that looks.</summary>
public sealed class DCombatKineticSkill : DCombatBulletSkill
{
    public override void Init()
    {
        base.Init();
        if (Attacker?.BindChar!.ActiveModel is not { } model
            || Object.GetComponentBelow<WorldMarker>(inactiveToo: true) is not { } marker)
        {
            return;
        }
        // The marker may hang on the model, and move with it.
        (Vector3 position, Quaternion rotation) = (marker.CachedTrans.Position, marker.CachedTrans.Rotation);
        model.Hop(position, true);
        model.CachedTrans.Rotation = rotation;
    }
}
