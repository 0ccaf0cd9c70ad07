/*
 * Takes the chosen boss from closed to fought. CB_open has the server start it, tells the guild in
 * chat and reads its state anew. CB_team opens the team screen, which gets CB_go and the refresh
 * of the heads as callbacks. CB_go asks again whether the boss is open, and Enter then gets a room
 * from the server, connects to it and asks for the level.
 */
namespace Kazro.Client.Ui;

// Starting the chosen boss for the whole guild, choosing a team, and going in.
public sealed partial class UI_Guild_pageBoss
{
    const float SecondsBetweenTeams = 3;

    readonly SingleRequest _request = new();
    /// <summary>A second connection would end the first one.</summary>
    bool _isConnecting;

    public void CB_open()
    {
        if (Chosen is not { bossID: var id }) return;
        (int used, int most, int usedOfBoss, int mostOfBoss) = getNowBossTimes();
        // Equality is enough because getNowBossTimes caps the used starts at the most allowed.
        // Where a table row is missing both are 0, which also refuses the start.
        if (used == most) UI_FloatText.Say("UI_Guild__bossTotalTimeNone");
        else if (usedOfBoss == mostOfBoss) UI_FloatText.Say("UI_Guild__bossTimeNone");
        else
        {
            _request.Send<Proto_Guild__bossOpen>(Proto_Guild__bossOpen.GetUrl(), _ =>
            {
                if (Window is null) return;
                // The id was taken before the request, so the message names the boss that was
                // started even if another has been chosen since.
                sendBossOpenMessage(id);
                uiObj_btnOpen.Active = false;
                _listNowBossRank.Clear();  // it was that of the fight before
                proto_Guild__bossInfo([id], refresh_nowBossInfo);
            }, id);
        }
    }

    public void CB_team()
    {
        if (!GLMisc.IsTimeIntervalOk_careAboutKey(nameof(CB_team), SecondsBetweenTeams) || Chosen is null
            || LevelOf(Chosen.bossID) is not { } level)
        {
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Team);
        UIMgr.CmdUI<UICmd_UI_Team__ProtoBack>.Send(level.ID, CB_go, null, ActivityType.End, null, CallBack_refreshTeamHead);
    }

    public void CallBack_refreshTeamHead(Buddy?[]? in_buddyList)
    {
        if (Window is not null && Chosen is { } boss && LevelOf(boss.bossID) is { } level)
            uiScript_heads.Show(level.ID, in_buddyList);
    }

    public void CB_go()
    {
        if (_isConnecting || Chosen is not { bossID: var id } || Guild is not { } guild) return;
        _request.Send<Proto_Guild__bossInfo>(Proto_Guild__bossInfo.GetUrl(), body =>
        {
            if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Guild)) return;
            // Puts the new record in place of the old one, so that IsOpen below judges the status
            // just received.
            TakeInfo(body);
            if (Chosen is { } boss && IsOpen(boss)) Enter(boss);
            else UI_FloatText.Say("Code_ActivityPage__over");
        }, guild.id, new[] { id });
    }

    static void sendBossOpenMessage(int bossId)
    {
        if (Guild is not { } guild) return;
        string link = ChatHyperLinkData_guildBossOpen.GetSendString(bossId);
        Singleton<MessageManager>.Get()
            .SendGuildChatMessage(ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN + link + ChatHyperLinkDataBase.HYPER_LINK_FLAG_END,
                guild.id);
    }

    void Enter(ProtoData_Guild__bossInfo boss)
    {
        GuildBossPlayManager room = Singleton<GuildBossPlayManager>.Get();
        // The room gets the boss, then its id, and connects last.
        room.SetWorldBossInfo(boss);
        if (LevelOf(boss.bossID) is not { } level) return;
        _request.Send<Proto_Guild__bossEnter>(Proto_Guild__bossEnter.GetUrl(), body =>
        {
            if (body.DATA is not { } scene) return;
            // Set before connecting and cleared in the callback whether or not it succeeded, so
            // CB_go works again after a failure.
            _isConnecting = true;
            room.SetRoomId(scene.sceneID);
            room.EnterRoom(success =>
            {
                _isConnecting = false;
                // Read anew: the formation screen may have chosen another team.
                if (success)
                {
                    UI_Team.RequestGotoLevel(Singleton<PlayerManager>.Get().Master, UI_Team.GetNowLevelTeam(level.ID), level.ID,
                        null, ActivityType.End, null);
                }
            }, scene.sceneAddr);
        }, boss.bossID);
    }
}
