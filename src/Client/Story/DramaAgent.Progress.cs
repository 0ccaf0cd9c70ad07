namespace Kazro.Client.Story;

// The player's steps, things and buddies.
public partial class DramaAgent
{
    /// <summary>The one kind of items that stories may give.</summary>
    const int TaskItems = (int)EnumItemType.TaskItem;

    public int Task_state_inquire(int param0) => GLMisc.ConvertTaskStepStatusToBehaviour(Tasks.GetLocalTaskStatus(param0));

    public void Taskstep_take([Names("GameData_Task")] int param0) =>
        Tasks.Proto_task_acceptStep(param0, "", "_" + TaskManager.COMMONTASK_SUFFIX);
    public void Taskstep_done([Names("GameData_Task")] int param0) => Tasks.Proto_task_completeLocalStep(StepOf(param0));

    public int Package_item_amount([Names("GameData_Item")] int item_id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(item_id) is not { } row) return 0;
        if (PackageSystem.GetParamterItemNum((EnumItemType)row.itemType, out int amount)) return amount;
        return Master.PackageSubSystem.ListPlayerItem.Where(
            item => item.cItemId == item_id && !GLMisc.IsEquipWeared(Master, item.itemId)).Sum(static item => item.itemNum);
    }

    public void Add_item([Names("GameData_Item")] int item_id, int item_num)
    {
        Master.PackageSubSystem.Request_Package__add(item_id, item_num, 0, 0);
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(item_id) is { itemType: not TaskItems })
            Debug.LogError($"非法增加道具：{item_id}");
    }

    public void Add_task_item([Names("GameData_Item")] int item_id, int item_num) => Add_item(item_id, item_num);
    public void Destroy_item([Names("GameData_Item")] int param0, int param1) =>
        Master.PackageSubSystem.Request_Package__consume(param0, param1);
    public void Send_mail_to_player(int mail_id) => Singleton<MailManager>.Get().Send(mail_id);

    /// <param name="buddy_id">0 for the main buddy.</param>
    public bool Item_Wear_Condition(int buddy_id, int item_type)
    {
        Buddy? buddy = buddy_id == 0 ? Master.BuddySubSystem.Main : Master.BuddySubSystem.GetBuddy(buddy_id);
        return buddy is not null
            && buddy.EquipWear.AllWear.Any(id => id > 0 && GLMisc.GetItem(Master, id)?.Csv?.itemType == item_type);
    }

    public bool Is_Equipcore_equiped() =>
        (Master.BuddySubSystem.Collection ?? [])
            .Any(static buddy => buddy.EquipWear.CoreLife > 0 || buddy.EquipWear.CoreAttack > 0);

    public bool Practice_Done_Condition(int challenge_id) => Master.ClearanceSubSystem.Practice_Done_Condition(challenge_id);
    public int Get_ClearanceLevel() => Master.ClearanceSubSystem.Level;
    public bool check_clearance_salary() => Master.ClearanceSubSystem.SalaryGot;
    public void Clearance_salary() => Master.ClearanceSubSystem.Proto_ClearanceGetReward(null);

    public int Get_Mainbuddy_level() => Master.Level;
    public int Personality_get() => Master.Disposition;
    /// <summary>1 for a man, 2 for a woman.</summary>
    public int Get_Player_sex() => Singleton<PlayerManager>.Get().IsMasterMale() ? 1 : 2;
    public int Now_model_id() => Target?.ActiveModelData?.ID ?? 0;

    /// <summary>Not in use any more, but trees still ask for them.</summary>
    public void Syn_package_head() { }
    public void Syn_package_tail() { }
}
