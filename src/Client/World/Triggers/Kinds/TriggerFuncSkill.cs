namespace Kazro.Client.World;

/// <summary>Hands what touches a bullet's collider to the bullet.</summary>
public sealed class TriggerFuncSkill : TriggerFunc
{
    DCombatBulletSkill? Bullet => _param.GetObject<DCombatBulletSkill>(0) ?? _col.GetComponentAbove<DCombatBulletSkill>();

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (character != null && other != null) Bullet?.Hit(character!, _col, other!);
        return true;
    }

    public override void ColliderEnter(Collider other) => Bullet?.Hit(_col, other);
}
