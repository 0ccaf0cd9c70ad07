namespace Kazro.Client.Players;

/// <summary>A better thing to wear lies in the bag.</summary>
public abstract class HintObject_Role_Buddy_Equip(EnumSystemOpen feature, EnumItemType type) : HintObjectLeaf
{
    public sealed override bool CheckState()
    {
        if (!IsOpen(feature) || HintObject_Role__Buddy.IterBuddy is not { OwnerPlayer: { } owner } buddy || !CanWear(buddy))
            return false;
        int worn = GLMisc.GetItem(owner, Worn(buddy.EquipWear))?.Csv?.rare ?? 0;
        return BagSurvey.Of(owner).BestRare(type, ClassOf(buddy)) > Math.Max(worn, 0);
    }

    protected abstract long Worn(EquipWear wear);
    protected virtual bool CanWear(Buddy buddy) => true;
    protected virtual int ClassOf(Buddy buddy) => Singleton<DataHub>.Get().GetData<GameData_Buddy>(buddy.ID)?.classid ?? 0;
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreAttack()
    : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.CoreAttack)
{
    protected override long Worn(EquipWear wear) => wear.CoreAttack;
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreLife()
    : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.CoreLife)
{
    protected override long Worn(EquipWear wear) => wear.CoreLife;
}

public sealed class HintObject_Role_Buddy_Equip__WearForce()
    : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_force, EnumItemType.Force)
{
    protected override long Worn(EquipWear wear) => wear.Force;
}

/// <summary>Gems fit every buddy that wears their core.</summary>
public sealed class HintObject_Role_Buddy_Equip__WearGemTriangle()
    : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.GemTriangle)
{
    public int _index;

    protected override long Worn(EquipWear wear) => wear.Gems[_index];
    protected override bool CanWear(Buddy buddy) => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreAttack) is not null;
    protected override int ClassOf(Buddy buddy) => BagSurvey.AnyClass;
}

public sealed class HintObject_Role_Buddy_Equip__WearGemSquare()
    : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.GemSquare)
{
    public int _index;

    protected override long Worn(EquipWear wear) => wear.Gems[EquipWear.NUMBER_GEM_TRIANGLE + _index];
    protected override bool CanWear(Buddy buddy) => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreLife) is not null;
    protected override int ClassOf(Buddy buddy) => BagSurvey.AnyClass;
}
