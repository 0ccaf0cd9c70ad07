namespace Kazro.Client.Players;

/// <summary>Lays out the tree of red dots, and tells the widgets what waits at their paths.</summary>
public sealed class HintUIManager : IDisposable
{
    public const string HINT_LEAF_PATH_TASK_GET__MAIN = "menu/task/get/main";
    public const string HINT_LEAF_PATH__TASK_DELE = "menu/taskDele/open";
    public const string HINT_LEAF_PATH__TASK_DELE_REWARD_POSTED = "menu/taskDele/rewardPosted";
    public const string HINT_LEAF_PATH__TASK_DELE_REWARD_ACCEPTED = "menu/taskDele/rewardAccepted";
    public const string HINT_LEAF_PATH__TASK_TRADE = "menu/trade";
    public const string HINT_LEAF_PATH_MAIL__GET = "menu/mail";
    public const string HINT_LEAF_PATH_FRIEND__REQUEST = "chat/friend/request";
    public const string HINT_LEAF_PATH_FRIEND__MESSAGE = "chat/friend/message";
    public const string HINT_LEAF_PATH_PRIVATE__MESSAGE = "chat/private/message";
    public const string HINT_LEAF_PATH_DUNGEON = "menu/dungeon";
    public const string HINT_LEAF_PATH_GACHA = "menu/gacha";
    public const string HINT_LEAF_PATH_TALE__REWARD_TYPE_1 = "menu/tale/type1";
    public const string HINT_LEAF_PATH_TALE__REWARD_TYPE_2 = "menu/tale/type2";
    public const string HINT_LEAF_PATH_TALE__REWARD_TYPE_3 = "menu/tale/type3";
    public const string HINT_LEAF_PATH_TALE__REWARD_TYPE_4 = "menu/tale/type4";
    public const string HINT_LEAF_PATH_TALE__REWARD_TYPE_5 = "menu/tale/type5";
    public const string HINT_LEAF_PATH_ROLE__UNLOCK_BUDDY = "menu/role/unlockBuddy";
    public const string HINT_LEAF_PATH_ROLE__COMPOSITE_VALUE = "menu/role/compositeValue";
    public const string HINT_TRUNK_PATH_ROLE_BUDDY = "menu/role/buddy";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_ATTRIBUTE__EXPITEM = "menu/role/buddy/expItem";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__CORE_ATTACK = "menu/role/buddy/equip/coreAttack";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__CORE_LIFE = "menu/role/buddy/equip/coreLife";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE0 = "menu/role/buddy/equip/gemTriangle0";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE1 = "menu/role/buddy/equip/gemTriangle1";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE2 = "menu/role/buddy/equip/gemTriangle2";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE0 = "menu/role/buddy/equip/gemSquare0";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE1 = "menu/role/buddy/equip/gemSquare1";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE2 = "menu/role/buddy/equip/gemSquare2";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_FORCE = "menu/role/buddy/force";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_SKILL__UPGRADE = "menu/role/buddy/skill/upgrade";
    public const string HINT_LEAF_PATH_ROLE_BUDDY_SKILL__AWAKEN = "menu/role/buddy/awaken";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__7DAY_REWARD = "everyday/7day/reward";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__7DAY_TASK = "everyday/7day/task";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__BUSSINESS_TASK_REWARD = "everyday/bussinessTask/reward";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__BUSSINESS_TASK_TASK = "everyday/bussinessTask/task";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__ACTIVE_REWARD = "everyday/active/reward";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__ACTIVE_TASK = "everyday/active/task";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__MONTH_CHECK_IN = "everyday/MonthCheckIn";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__LIMITED_SIGN = "everyday/LimitedSign";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY__SEASON_CARD = "everyday/SeasonCard";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY2__MONTH_CARD = "everyday2/MonthCard";
    public const string HINT_LEAF_PATH_ROLE_EVERYDAY2__WEEK_CARD = "everyday2/WeekCard";
    public const string HINT_LEAF_PATH_CLEARANCE__SALARY = "clearance/salary";
    public const string HINT_LEAF_PATH_CLEARANCE__CHANGE_AVATAR = "clearance/changeAvatar";
    public const string HINT_LEAF_PATH_CLEARANCE__REWARD_LEVEL = "clearance/rewardLevel";
    public const string HINT_LEAF_PATH_CLEARANCE__REWARD_CLEAR = "clearance/rewardClear";
    public const string HINT_LEAF_PATH_CLEARANCE__CHALLENGE_REWARD = "clearance/challengeReward";
    public const string HINT_LEAF_PATH_CLEARANCE__ACHIEVE = "clearance/achieve";
    public const string HINT_LEAF_PATH_CLEARANCE__MAP_RANDOMPLAY = "clearance/map/randomplay";
    public const string HINT_LEAF_PATH_ACTIVITY = "menu/activity";
    public const string HINT_LEAF_PATH_BUSINESS__EVENT_NEW = "business/event/new";
    public const string HINT_LEAF_PATH_BUSINESS__EVENT_REWARD = "business/event/reward";
    public const string HINT_LEAF_PATH_BUSINESS__ANNOUNCE_NEW = "business/announce/new";
    public const string HINT_LEAF_PATH_SHOP = "menu/shop";
    public const string HINT_LEAF_PATH_GUILD__NEW_MEMBER_OR_BOSS_OPEN = "chat/guild";
    public const string HINT_LEAF_PATH_GUILD__SALARY = "guild/myInfo/salary";
    public const string HINT_LEAF_PATH_GUILD__JOIN_REQUEST = "guild/myInfo/joinRequest";
    public const string HINT_LEAF_PATH_GUILD__TASK_REFRESH = "guild/myActivity/taskRefresh";

    readonly Dictionary<string, List<UIRedDot>> _dictHintUIObj = [];

    public HintUIManager()
    {
        Signals.Subscribe<Signal_Player__HintObjectInstigated>(callBack_HintObjectInstigated);
        HintManager hints = Singleton<HintManager>.Get();
        hints.RegisterObject<HintObject_Task__Get>(HINT_LEAF_PATH_TASK_GET__MAIN)!._type = EnumTaskType.MainTask;
        hints.RegisterObject<HintObject__TaskDele>(HINT_LEAF_PATH__TASK_DELE);
        hints.RegisterObject<HintObject__TaskDeleRewardPosted>(HINT_LEAF_PATH__TASK_DELE_REWARD_POSTED);
        hints.RegisterObject<HintObject__TaskDeleRewardAccepted>(HINT_LEAF_PATH__TASK_DELE_REWARD_ACCEPTED);
        hints.RegisterObject<HintObject__Trade>(HINT_LEAF_PATH__TASK_TRADE);
        hints.RegisterObject<HintObject_Mail__Get>(HINT_LEAF_PATH_MAIL__GET);
        hints.RegisterObject<HintObject_Friend__Request>(HINT_LEAF_PATH_FRIEND__REQUEST);
        hints.RegisterObject<HintObject_Friend__Message>(HINT_LEAF_PATH_FRIEND__MESSAGE);
        hints.RegisterObject<HintObject_Private__Message>(HINT_LEAF_PATH_PRIVATE__MESSAGE);
        hints.RegisterObject<HintObject_Dungeon>(HINT_LEAF_PATH_DUNGEON);
        hints.RegisterObject<HintObject_Gacha>(HINT_LEAF_PATH_GACHA);
        hints.RegisterObject<HintObject_Tale>(HINT_LEAF_PATH_TALE__REWARD_TYPE_1)!._type = EnumTaleType.Type1;
        hints.RegisterObject<HintObject_Tale>(HINT_LEAF_PATH_TALE__REWARD_TYPE_2)!._type = EnumTaleType.Type2;
        hints.RegisterObject<HintObject_Tale>(HINT_LEAF_PATH_TALE__REWARD_TYPE_3)!._type = EnumTaleType.Type3;
        hints.RegisterObject<HintObject_Tale>(HINT_LEAF_PATH_TALE__REWARD_TYPE_4)!._type = EnumTaleType.Type4;
        hints.RegisterObject<HintObject_Tale>(HINT_LEAF_PATH_TALE__REWARD_TYPE_5)!._type = EnumTaleType.Type5;
        hints.RegisterObject<HintObject_Role__UnlockBuddy>(HINT_LEAF_PATH_ROLE__UNLOCK_BUDDY);
        hints.RegisterObject<HintObject_Role__CompositeValue>(HINT_LEAF_PATH_ROLE__COMPOSITE_VALUE);
        hints.RegisterObject<HintObject_Role__Buddy>(HINT_TRUNK_PATH_ROLE_BUDDY);
        hints.RegisterObject<HintObject_Role_Buddy_Attribute__ExpItem>(HINT_LEAF_PATH_ROLE_BUDDY_ATTRIBUTE__EXPITEM);
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearCoreAttack>(HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__CORE_ATTACK);
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearCoreLife>(HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__CORE_LIFE);
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemTriangle>(
            HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE0)!._index = 0;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemTriangle>(
            HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE1)!._index = 1;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemTriangle>(
            HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_TRIANGLE2)!._index = 2;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemSquare>(HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE0)!._index =
            0;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemSquare>(HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE1)!._index =
            1;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearGemSquare>(HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__GEM_SQUARE2)!._index =
            2;
        hints.RegisterObject<HintObject_Role_Buddy_Equip__WearForce>(HINT_LEAF_PATH_ROLE_BUDDY_FORCE);
        hints.RegisterObject<HintObject_Role_Buddy_Skill__Upgrade>(HINT_LEAF_PATH_ROLE_BUDDY_SKILL__UPGRADE);
        hints.RegisterObject<HintObject_Role_Buddy_Awaken>(HINT_LEAF_PATH_ROLE_BUDDY_SKILL__AWAKEN);
        hints.RegisterObject<HintObject_Everyday__7DayReward>(HINT_LEAF_PATH_ROLE_EVERYDAY__7DAY_REWARD);
        hints.RegisterObject<HintObject_Everyday__7DayTask>(HINT_LEAF_PATH_ROLE_EVERYDAY__7DAY_TASK);
        hints.RegisterObject<HintObject_Everyday__BussinessTaskReward>(HINT_LEAF_PATH_ROLE_EVERYDAY__BUSSINESS_TASK_REWARD);
        hints.RegisterObject<HintObject_Everyday__BussinessTaskTask>(HINT_LEAF_PATH_ROLE_EVERYDAY__BUSSINESS_TASK_TASK);
        hints.RegisterObject<HintObject_Everyday__ActiveReward>(HINT_LEAF_PATH_ROLE_EVERYDAY__ACTIVE_REWARD);
        hints.RegisterObject<HintObject_Everyday__ActiveTask>(HINT_LEAF_PATH_ROLE_EVERYDAY__ACTIVE_TASK);
        hints.RegisterObject<HintObject_Everyday__MonthCheckIn>(HINT_LEAF_PATH_ROLE_EVERYDAY__MONTH_CHECK_IN);
        hints.RegisterObject<HintObject_Everyday__LimitedSign>(HINT_LEAF_PATH_ROLE_EVERYDAY__LIMITED_SIGN);
        hints.RegisterObject<HintObject_Everyday__SeasonCard>(HINT_LEAF_PATH_ROLE_EVERYDAY__SEASON_CARD);
        hints.RegisterObject<HintObject_Everyday2__MonthCard>(HINT_LEAF_PATH_ROLE_EVERYDAY2__MONTH_CARD);
        hints.RegisterObject<HintObject_Everyday2__WeekCard>(HINT_LEAF_PATH_ROLE_EVERYDAY2__WEEK_CARD);
        hints.RegisterObject<HintObject_Clearance__Salary>(HINT_LEAF_PATH_CLEARANCE__SALARY);
        hints.RegisterObject<HintObject_Clearance__ChangeAvatar>(HINT_LEAF_PATH_CLEARANCE__CHANGE_AVATAR);
        hints.RegisterObject<HintObject_Clearance__RewardLevel>(HINT_LEAF_PATH_CLEARANCE__REWARD_LEVEL);
        hints.RegisterObject<HintObject_Clearance__RewardClear>(HINT_LEAF_PATH_CLEARANCE__REWARD_CLEAR);
        hints.RegisterObject<HintObject_Clearance__ChallengeReward>(HINT_LEAF_PATH_CLEARANCE__CHALLENGE_REWARD);
        hints.RegisterObject<HintObject_Clearance__Achieve>(HINT_LEAF_PATH_CLEARANCE__ACHIEVE);
        hints.RegisterObject<HintObject_Clearance__Map_RandomPlay>(HINT_LEAF_PATH_CLEARANCE__MAP_RANDOMPLAY);
        hints.RegisterObject<HintObject_Activity>(HINT_LEAF_PATH_ACTIVITY);
        hints.RegisterObject<HintObject_Business__EventNew>(HINT_LEAF_PATH_BUSINESS__EVENT_NEW);
        hints.RegisterObject<HintObject_Business__EventReward>(HINT_LEAF_PATH_BUSINESS__EVENT_REWARD);
        hints.RegisterObject<HintObject_Business__AnnounceNew>(HINT_LEAF_PATH_BUSINESS__ANNOUNCE_NEW);
        hints.RegisterObject<HintObject_Shop>(HINT_LEAF_PATH_SHOP);
        hints.RegisterObject<HintObject_Guild__newMemberOrBossOpen>(HINT_LEAF_PATH_GUILD__NEW_MEMBER_OR_BOSS_OPEN);
        hints.RegisterObject<HintObject_Guild__salary>(HINT_LEAF_PATH_GUILD__SALARY);
        hints.RegisterObject<HintObject_Guild__joinRequest>(HINT_LEAF_PATH_GUILD__JOIN_REQUEST);
        hints.RegisterObject<HintObject_Guild__taskRefresh>(HINT_LEAF_PATH_GUILD__TASK_REFRESH);
    }

    public void RegisterHintUi(string in_name, UIRedDot? in_uiObj)
    {
        if (in_uiObj == null) return;
        if (!_dictHintUIObj.TryGetValue(in_name, out List<UIRedDot>? watchers)) _dictHintUIObj.Add(in_name, watchers = []);
        if (!watchers.Contains(in_uiObj)) watchers.Add(in_uiObj);
    }

    public void UnRegisterHintUi(string in_name, UIRedDot? in_uiObj)
    {
        if (in_uiObj != null && _dictHintUIObj.TryGetValue(in_name, out List<UIRedDot>? watchers)) watchers.Remove(in_uiObj);
    }

    public void Dispose() =>
        Signals.Unsubscribe<Signal_Player__HintObjectInstigated>(callBack_HintObjectInstigated);

    void callBack_HintObjectInstigated(string in_path, bool state)
    {
        if (!_dictHintUIObj.TryGetValue(in_path, out List<UIRedDot>? watchers)) return;
        watchers.RemoveAll(static widget => widget == null);  // a row that was never shown isn't told of its end
        for (int i = 0; i < watchers.Count; i++) watchers[i].SetStatus(in_path, state);
    }
}
