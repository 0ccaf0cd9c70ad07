namespace Kazro.Client.Players;

// Requests that change the inventory, and the chain that fetches the signed-in player's buddies and all about them again.
public sealed partial class PackageSystem
{
    public void Request_Package__consume(int csvId, int num) =>
        ServerRequest.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl(), body =>
        {
            UpdateData_numIncrease(body.GET_ITEMLIST);
            UpdateData_numDecrease(body.USE_ITEMLIST);
        }, GLMisc.GetItemUid(csvId), num, 0, 0);

    public void Request_Package__add(int csvId, int num, int star, int level) =>
        ServerRequest.Send<Proto_Package_add>(Proto_Package_add.GetUrl(), body => UpdateData_numIncrease(body.GET_ITEMLIST),
            csvId, num, star, level);

    /// <summary>Takes over the server's count of an item that changed without the client's asking.</summary>
    public void Request_Package__getItem(int csvId, Action done) =>
        ServerRequest.Send<Proto_Proto_Package_getItem>(Proto_Proto_Package_getItem.GetUrl(csvId), body =>
        {
            if (body.ITEM_DATA is not { } item)
            {
                Debug.LogError("error data proto.ITEM_DATA");
                return;
            }
            UpdateData_numChange(item, item.itemNum, true);
            done();
        });

    /// <summary>Fetches the buddies again, and after them talents, teams, positions, skins and portraits.</summary>
    /// <param name="action">Called when the buddies are there.</param>
    public static void Proto_regetPlayerBuddyInfo(Action? action)
    {
        NewBuddyInfo = false;
        ServerRequest.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl(), body =>
        {
            Master.BuddySubSystem.Refresh(body.BUDDY_LIST, body.CUR_BUDDYID);
            proto_regetTalentGetList();
            action?.Invoke();
            Signals.Find<Signal_Buddy__CheckCharacterUnlock>()?.Invoke();
        });
    }

    public static void proto_regetTalentGetList() =>
        ServerRequest.Send<Proto_TalentGetList>(Proto_TalentGetList.GetUrl(), static body =>
        {
            Master.BuddySubSystem.ProtoParse_talent(body.DATA);
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            proto_regetTeamInfo();
        });

    public static void proto_regetTeamInfo() => ServerRequest.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl(), static body =>
    {
        Master.TeamSubSystem.Init(body.LIST, body.CURRENT, null, null);
        proto_regetCompositeValueInfo();
    });

    public static void proto_regetCompositeValueInfo() =>
        ServerRequest.Send<Proto_CompositeValue__position>(Proto_CompositeValue__position.GetUrl(), static body =>
    {
        if (body.LIST is not null)
        {
            Master.CompositeValueSubSystem.RefreshFromProto(body.LIST);
            if (SceneSingleton<UIMgr>.Valid() && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Gacha))
                CompositeValueNotify.UpdateValue();
        }
        proto_getSkinPool();
        // A buddy's face is a portrait too.
        ServerRequest.Send<Proto_Portrait__get>(Proto_Portrait__get.GetUrl(), LoginProcess.TakePortraits,
            LoginProcess.PortraitVersion);
    });

    public static void proto_getSkinPool() => ServerRequest.Send<Proto_Skin__getPool>(Proto_Skin__getPool.GetUrl(), static body =>
    {
        UI_ChangeAvatar.ProtoParse_skinPool(body.DATA);
        UIMgr.GetUI<UI_Character>(Name_UI.UI_Character)?.BackRefreshUI();
    });
}
