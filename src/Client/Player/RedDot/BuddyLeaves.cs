namespace Kazro.Client.Players;

// What waits for the buddy that is being looked at. Without one nothing does.

/// <summary>A better thing to wear lies in the bag.</summary>
public abstract class HintObject_Role_Buddy_Equip(EnumSystemOpen feature, EnumItemType type) : HintObjectLeaf
{
    public sealed override bool CheckState()
    {
        if (!IsOpen(feature) || HintObject_Role__Buddy.IterBuddy is not { OwnerPlayer: { } owner } buddy || !CanWear(buddy)) return false;
        int worn = GLMisc.GetItem(owner, Worn(buddy.EquipWear))?.Csv?.rare ?? 0;
        return BagSurvey.Of(owner).BestRare(type, ClassOf(buddy)) > Math.Max(worn, 0);
    }

    protected abstract long Worn(EquipWear wear);
    protected virtual bool CanWear(Buddy buddy) => true;
    protected virtual int ClassOf(Buddy buddy) => Singleton<DataHub>.Get().GetData<GameData_Buddy>(buddy.ID)?.classid ?? 0;
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreAttack() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.CoreAttack)
{
    protected override long Worn(EquipWear wear) => wear.CoreAttack;
}

public sealed class HintObject_Role_Buddy_Equip__WearCoreLife() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.CoreLife)
{
    protected override long Worn(EquipWear wear) => wear.CoreLife;
}

public sealed class HintObject_Role_Buddy_Equip__WearForce() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_force, EnumItemType.Force)
{
    protected override long Worn(EquipWear wear) => wear.Force;
}

/// <summary>Gems fit every buddy that wears their core.</summary>
public sealed class HintObject_Role_Buddy_Equip__WearGemTriangle() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.GemTriangle)
{
    public int _index;

    protected override long Worn(EquipWear wear) => wear.Gems[_index];
    protected override bool CanWear(Buddy buddy) => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreAttack) is not null;
    protected override int ClassOf(Buddy buddy) => BagSurvey.AnyClass;
}

public sealed class HintObject_Role_Buddy_Equip__WearGemSquare() : HintObject_Role_Buddy_Equip(EnumSystemOpen.Character_core, EnumItemType.GemSquare)
{
    public int _index;

    protected override long Worn(EquipWear wear) => wear.Gems[EquipWear.NUMBER_GEM_TRIANGLE + _index];
    protected override bool CanWear(Buddy buddy) => GLMisc.GetItem(buddy.OwnerPlayer, buddy.EquipWear.CoreLife) is not null;
    protected override int ClassOf(Buddy buddy) => BagSurvey.AnyClass;
}

/// <summary>The buddy can grow, and there is something to feed it.</summary>
public sealed class HintObject_Role_Buddy_Attribute__ExpItem : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Character_attriubute) && HintObject_Role__Buddy.IterBuddy is { } buddy && BagSurvey.Of(Master).HasExpItem
        && GLMisc.GetBuddyLevelExp(buddy.ID, buddy.Level) < GLMisc.GetBuddyLevelExp(buddy.ID, GLMisc.GetBuddyMaxLevel(buddy, buddy.Awaken));
}

/// <summary>The next level of a selected skill can be bought.</summary>
public sealed class HintObject_Role_Buddy_Skill__Upgrade : HintObjectLeaf
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Character_skill) || HintObject_Role__Buddy.IterBuddy is not { } buddy) return false;
        foreach (Character character in buddy.UnlockedChars)
            foreach (Skill? skill in character.SkillSystem.Selected ?? [])
                if (GLMisc.IsMySkillCanUpgrade(skill, buddy, out _, out _)) return true;
        return false;
    }
}

/// <summary>The next awakening can be paid.</summary>
public sealed class HintObject_Role_Buddy_Awaken : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Character_awake) && HintObject_Role__Buddy.IterBuddy is { } buddy && buddy.Awaken < UI_Character_awake.AWAKEN_MAX_LEVEL
        && GLMisc.GetAwakenData(buddy.ID, buddy.Awaken + 1) is { } next
        && Held(next.item1, next.num1) && Held(next.item2, next.num2) && Held(next.item3, next.num3);

    static bool Held(int item, int number) => item <= 0 || GLMisc.GetMyItemNumber(item) >= number;
}

/// <summary>A position that adds to the rating is free, and there is a buddy for it.</summary>
public sealed class HintObject_Role__CompositeValue : HintObjectLeaf
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Character) || Master.BuddySubSystem.Collection is not { } buddies) return false;
        VecInt2 taken = Master.CompositeValueSubSystem.GetPositionStatus();
        return taken.x < Math.Min(buddies.Length, taken.y);
    }
}
