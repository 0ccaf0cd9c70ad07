namespace Kazro.Client.Players;

/// <summary>A buddy that the player doesn't own can be made of the shards held.</summary>
public sealed class HintObject_Role__UnlockBuddy : HintObjectLeaf
{
    public static bool IsBuddyCanBeUnlock(int in_buddyId) =>
        GLMisc.GetItemEffectDataCanComposeBuddy(in_buddyId) is { } effect
        && Singleton<DataHub>.Get().GetData<GameData_Item>(effect.ID) is not null
        && GLMisc.GetMyItemNumber(effect.ID) >= effect.value;

    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Character) || Master.BuddySubSystem.Collection is null) return false;
        foreach (ProtoData_Item item in Master.PackageSubSystem.ListPlayerItem)
        {
            if (item.Csv is not { itemType: (int)EnumItemType.ShardBuddy } row) continue;
            VecInt2 compose = GLMisc.GetBuddyIdCanBeComposedByItemEffect(row);
            if (compose.x > 0 && Master.BuddySubSystem.GetBuddy(compose.x) is null && GLMisc.GetMyItemNumber(row.ID) >= compose.y)
                return true;
        }
        return false;
    }
}
