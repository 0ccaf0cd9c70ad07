namespace Kazro.Client.Ui;

/// <summary>
/// What a link in a chat line is called, and where it leads. Its payload is a stranger's: every id may be made up.
/// </summary>
public static class ChatLinks
{
    static DataHub Tables => Singleton<DataHub>.Get();

    /// <summary>The title of a link; empty when it names nothing known.</summary>
    public static string parseJsonReplaceName(string payload) => ChatHyperLinkDataBase.GetType(payload) switch
    {
        EnumHyperLinkType.ShareItem =>
            Titled("Code_UI_Tooltip__item", ChatHyperLinkData_item.GetItemFromString(payload)?.Csv?.name),
        EnumHyperLinkType.ShareTalent =>
            Titled("UI_Character_v2__talent", NameOfBuddy(ChatHyperLinkData_talent.GetTalentInfoFromString(payload, []))),
        EnumHyperLinkType.ShareBuddy =>
            Titled("Code_UI_title_Charter", NameOfBuddy(ChatHyperLinkData_buddy.GetBuddyInfoFromString(payload).buddyId)),
        EnumHyperLinkType.GuildInvite =>
            StrangerText.Format("UI_Guild__inviteTitle",
                ChatHyperLinkData_guildInvite.GetGuildInviteFromString(payload).guildName),
        EnumHyperLinkType.GveInvite => TitleOfRoom(payload),
        EnumHyperLinkType.GuildBossOpen => Localization.Get("UI_Guild__guildBossOpenTitle"),
        _ => "",
    };

    public static void Follow(string payload)
    {
        switch (ChatHyperLinkDataBase.GetType(payload))
        {
            case EnumHyperLinkType.ShareItem: ShowItem(payload); break;
            case EnumHyperLinkType.ShareTalent: ShowTalents(payload); break;
            case EnumHyperLinkType.ShareBuddy: ShowBuddy(payload); break;
            case EnumHyperLinkType.GuildInvite: OfferGuild(payload); break;
            case EnumHyperLinkType.GveInvite: JoinRoom(payload); break;
            case EnumHyperLinkType.GuildBossOpen: ShowGuildBoss(payload); break;
        }
    }

    static string Titled(string kindKey, string? name) => name is null ? "" : $"{Localization.Get(kindKey)}-{name}";

    static string? NameOfBuddy(int buddyId) =>
        Tables.GetData<GameData_Buddy>(buddyId) is { character: [var first, ..] }
            ? Tables.GetData<GameData_Character>(first)?.name
            : null;

    static string TitleOfRoom(string payload)
    {
        (long roomId, int actId) = ChatHyperLinkData_gveInvite.GetRoomInviteFromString(payload);
        GameData_Level? level = Singleton<ActivityManager>.Get().GetActivityData(actId) is { } act
            ? Tables.GetData<GameData_Level>(act.level_id)
            : null;
        return StrangerText.Format("UI_GVE_inviteTitle", roomId, level?.name ?? "");
    }

    static void ShowItem(string payload)
    {
        if (ChatHyperLinkData_item.GetItemFromString(payload) is not { Csv: not null } item) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(item);
    }

    static void ShowTalents(string payload)
    {
        List<int> talents = [];
        int buddyId = ChatHyperLinkData_talent.GetTalentInfoFromString(payload, talents);
        if (NameOfBuddy(buddyId) is null || GLMisc.GetVirtualBuddyByBuddyID(buddyId) is not { } buddy) return;
        buddy.Talent.RefreshData([.. talents]);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character_talent);
        UIMgr.CmdUI<UICmd_UI_Character_talent__setContent>.Send(buddy);
        UIMgr.CmdUI<UICmd_UI_Character_talent__showShare>.Send();
    }

    static void ShowBuddy(string payload)
    {
        (int buddyId, int level, int awaken, int attack, int life, int modelId, int cvAll,
            int cvNow) = ChatHyperLinkData_buddy.GetBuddyInfoFromString(payload);
        if (NameOfBuddy(buddyId) is null) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character);
        UIMgr.CmdUI<UICmd_UI_Character__showShare>.Send(buddyId, level, awaken, attack, life, modelId, cvAll, cvNow);
    }

    static void OfferGuild(string payload)
    {
        if (!HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Guild)) return;
        (int guildId, string name, int level) = ChatHyperLinkData_guildInvite.GetGuildInviteFromString(payload);
        if (UI_Guild.MyGuild is not null) UI_FloatText.Say("UI_Guild__alreadyIn");
        else if (guildId >= 1)
        {
            UI_PopConfirm.Ask(StrangerText.Format("UI_Guild__invite", name, level),
                () => UI_Guild.Proto_Guild__joinRequest([guildId]));
        }
    }

    static void JoinRoom(string payload)
    {
        MultiGroupPlayManager rooms = Singleton<MultiGroupPlayManager>.Get();
        if (rooms.InTeam)
        {
            UI_FloatText.Tell(Name_FloatText.InTeam, $"{rooms.TeamID}");
            return;
        }
        (long roomId, int actId) = ChatHyperLinkData_gveInvite.GetRoomInviteFromString(payload);
        // Who hasn't opened the hub yet knows no activity.
        ActivityManager activities = Singleton<ActivityManager>.Get();
        activities.RequestDataList(null, () =>
        {
            if (activities.GetActivityData(actId) is not null && rooms.CheckItemEnough(actId))
                rooms.SendReq_joinTeamRoom(roomId, actId, rooms.GetToken(roomId), "");
        });
    }

    static void ShowGuildBoss(string payload)
    {
        int bossId = ChatHyperLinkData_guildBossOpen.GetGuildBossIdFromString(payload);
        if (!HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Guild) || bossId < 1) return;
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Guild)) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Guild);
        UIMgr.CmdUI<UICmd_UI_Guild__openGuildBossId>.Send(bossId);
    }
}
