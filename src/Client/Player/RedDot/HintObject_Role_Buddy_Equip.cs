namespace Kazro.Client.Players;

/// <summary>Something better to wear lies in the bag.</summary>
public abstract class HintObject_Role_Buddy_Equip(EnumSystemOpen feature) : HintObjectLeaf
{
    public sealed override bool CheckState() =>
        IsOpen(feature) && HintObject_Role__Buddy.IterBuddy is { OwnerPlayer: { } owner } buddy
        && IsBetterThere(BagSurvey.Of(owner), buddy);

    private protected abstract bool IsBetterThere(BagSurvey bag, Buddy buddy);

    /// <summary>The best isn't worn yet.</summary>
    private protected static bool IsNew(ProtoData_Item? best, Buddy buddy) =>
        best is not null && !buddy.EquipWear.AllWear.Contains(best.itemId);
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreAttack() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core)
{
    private protected override bool IsBetterThere(BagSurvey bag, Buddy buddy) =>
        IsNew(bag.BestCore(buddy, EnumItemType.CoreAttack), buddy);
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreLife() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core)
{
    private protected override bool IsBetterThere(BagSurvey bag, Buddy buddy) =>
        IsNew(bag.BestCore(buddy, EnumItemType.CoreLife), buddy);
}

public sealed class HintObject_Role_Buddy_Equip__WearForce() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_force)
{
    private protected override bool IsBetterThere(BagSurvey bag, Buddy buddy) =>
        bag.BestRare(EnumItemType.Force, buddy) > (GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.Force)?.Csv?.rare ?? 0);
}

/// <summary>Gems fit every buddy that wears their core. They are looked at once that is the best.</summary>
public sealed class HintObject_Role_Buddy_Equip__WearGemTriangle() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core)
{
    public int _index;

    private protected override bool IsBetterThere(BagSurvey bag, Buddy buddy) =>
        !IsNew(bag.BestCore(buddy, EnumItemType.CoreAttack), buddy)
        && IsNew(bag.BestGems(buddy, EnumItemType.GemTriangle).ElementAtOrDefault(_index), buddy);
}

public sealed class HintObject_Role_Buddy_Equip__WearGemSquare() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core)
{
    public int _index;

    private protected override bool IsBetterThere(BagSurvey bag, Buddy buddy) =>
        !IsNew(bag.BestCore(buddy, EnumItemType.CoreLife), buddy)
        && IsNew(bag.BestGems(buddy, EnumItemType.GemSquare).ElementAtOrDefault(_index), buddy);
}
