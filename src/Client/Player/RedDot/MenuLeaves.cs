namespace Kazro.Client.Players;

// What waits behind the buttons of the main menu and the tabs of the chat.

/// <summary>A task of a type can be completed.</summary>
public sealed class HintObject_Task__Get : HintObjectLeaf
{
    public EnumTaskType _type;

    public override bool CheckState() => IsOpen(EnumSystemOpen.Task) && CanCompleteAny(_type);

    internal static bool CanCompleteAny(EnumTaskType type)
    {
        TaskManager tasks = Singleton<TaskManager>.Get();
        return tasks.GetLocalStepListOfTaskType(type, false, "")
            .Exists(step => tasks.IsLocalStepCanComplete(step.Data.uniID) && UICtrl_Task_stepList.IsStepCanShowOnUI(step.Data));
    }
}

/// <summary>Unread mail.</summary>
public sealed class HintObject_Mail__Get : HintObjectLeaf
{
    // The mailbox asks the server as soon as it is made, which must not be before the sign-in.
    public override bool CheckState() => IsOpen(EnumSystemOpen.Mail) && Master.SessionID.Length > 0 && Singleton<MailManager>.Get().GetUnRead.Count > 0;
}

public sealed class HintObject_Friend__Request : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Friend) && Singleton<FriendManager>.Get().RequestLists.Count > 0;
}

/// <summary>Unread words of a friend, other than the one being talked to.</summary>
public sealed class HintObject_Friend__Message : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Friend) && Singleton<MessageManager>.Get().HasNewFriendMessage(NowTalkingTo());

    internal static int NowTalkingTo() => UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat).OrNull()?.GetNowTalkingUserId() ?? -1;
}

/// <summary>The same of players who are no friends.</summary>
public sealed class HintObject_Private__Message : HintObjectLeaf
{
    public override bool CheckState() => Singleton<MessageManager>.Get().HasNewPrivateMessage(HintObject_Friend__Message.NowTalkingTo());
}

/// <summary>A draw is free.</summary>
public sealed class HintObject_Gacha : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Gacha) && Singleton<GachaDataManager>.Get().HintGacha;
}

/// <summary>The reward of a side story of a type waits.</summary>
public sealed class HintObject_Tale : HintObjectLeaf
{
    public EnumTaleType _type;

    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Tale) && Singleton<TaleManager>.Get().GetTaleListByType(_type).Exists(tale => UI_TaleDetail.IsTaleRewardCanGet(tale.taleID));
}
