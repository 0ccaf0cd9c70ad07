/*
 * Shows the guild's bosses as buttons with the state of the chosen one, and opens the panels for
 * ranking and rewards. Init asks for all bosses; refresh then names the buttons and calls
 * chooseBoss, which fetches the ranking, reads the bosses again and ends in refresh_nowBossInfo.
 * The list of bosses, the chosen index and the ranking are shared by all these steps, and by the
 * part that starts and enters a fight. Update rewrites just the remaining time between answers.
 */
using static Kazro.Client.Battle.BossPlayManager;

namespace Kazro.Client.Ui;

/// <summary>The bosses that a guild fights together: how the chosen one stands, starting it, and the way to it.</summary>
public sealed partial class UI_Guild_pageBoss : GuildPage
{
    const int _X_POSITION_NAME_1 = 0, _X_POSITION_NAME_2 = 70;
    const string _PREFIX_BOSS_TEXTURE = "gb", FOLDER_TRXTURE_GUILD_BOSS_ICON = "GuildBoss";
    const float SecondsBetweenCounts = 0.5f;

    /// <summary>What makes way for the two panels.</summary>
    public SceneObject uiObj_notRank;
    public Transform uiTrans_bossName;
    public Sprite uiSprite_trait1, uiSprite_trait2;
    public Label uiLabel_bossName, uiLabel_bossTime, uiLabel_bossHp, uiLabel_myRank, uiLabel_myDamage, uiLabel_todayTotalLeft;
    public TextureWidget uiTexture_boss;
    public SceneObject[] uiArrObj_btnBoss = [];
    public Label[] uiArrLabel_bossName = [];
    public SceneObject uiObj_openNot, uiObj_btnOpen, uiObj_open;
    public Label uiLabel_btnOpenText, uiLabel_btnGoText;
    public TeamHeads uiScript_heads;
    public UI_Guild_pageBoss__rank uiScript_guildBossRank;
    public UI_Guild_pageBoss__rewardDetail uiScript_guildBossRewardDetail;

    /// <summary>
    /// In the order in which bosses first came, which is also that of the buttons. TakeInfo
    /// replaces records in place, so _nowChoosedIndex keeps its boss until Init empties the list.
    /// </summary>
    readonly List<ProtoData_Guild__bossInfo> _listBossInfo = [];
    /// <summary>
    /// The ranking last received, read by the player's own line and by the rank panel; it is
    /// emptied whenever a new one is asked for.
    /// </summary>
    readonly List<ProtoData_Guild__bossRank> _listNowBossRank = [];
    /// <summary>Asked for before the list was there.</summary>
    int _defaultBossId = -1;
    /// <summary>
    /// -1 while none is chosen, which makes Chosen null.
    /// </summary>
    int _nowChoosedIndex = -1;

    ProtoData_Guild__bossInfo? Chosen => _listBossInfo.ElementAtOrDefault(_nowChoosedIndex);

    static DataHub Tables => Singleton<DataHub>.Get();
    /// <summary>
    /// A guild with id 0 counts as none, so no request is sent for it.
    /// </summary>
    static ProtoData_Guild__myGuildInfo_guild? Guild => UI_Guild.MyGuild is { id: not 0 } guild ? guild : null;
    static int[] BossIds => [.. All<GameData_GuildBoss>().Select(static row => row.bossId).Distinct()];

    internal static GameData_GuildBoss? TermsOf(int bossId) => Tables.GetData<GameData_GuildBoss>(bossId);
    /// <summary>
    /// Goes from the boss to its configuration and on to the level; null if either is missing.
    /// </summary>
    internal static GameData_Level? LevelOf(int bossId) =>
        Tables.GetData<GameData_XBossConf>(bossId) is { } conf ? LevelRows.Find(conf.levelId) : null;

    public override void Init()
    {
        _listBossInfo.Clear();
        _listNowBossRank.Clear();
        _nowChoosedIndex = -1;
        uiObj_notRank.Active = true;
        SceneObject[] hidden = [uiSprite_trait1.Object, uiSprite_trait2.Object, uiTrans_bossName.Object, .. uiArrObj_btnBoss,
            uiObj_openNot, uiObj_open, uiScript_guildBossRank.Object, uiScript_guildBossRewardDetail.Object];
        // Nothing of an earlier visit stays visible while the answer is awaited. refresh brings
        // back the buttons, and refresh_nowBossInfo the name, the traits and the open or closed
        // view.
        foreach (SceneObject part in hidden) part.Active = false;
        proto_Guild__bossInfo(BossIds, refresh);
    }

    public void SwitchToBoss(int in_bossId)
    {
        // Before the first answer the wish is kept for TakeInfo. Afterwards it is carried out at
        // once, with the first boss in place of an unknown one.
        if (_listBossInfo.Count == 0) _defaultBossId = in_bossId;
        else chooseBoss(Math.Max(0, IndexOf(in_bossId)));
    }

    public void Refresh_myRankInfo()
    {
        // Null for a player who isn't in the ranking: he sees the text for no rank, and 0 damage.
        ProtoData_Guild__bossRank? mine =
            _listNowBossRank.Find(static row => row.userId == Singleton<PlayerManager>.Get().Master.UserID);
        uiLabel_myRank.Text = mine is null
            ? Localization.Get("Code_UI_Activity_Integral__notRank1")
            : Localization.Get("Code_UI__Number") + mine.rank;
        uiLabel_myDamage.Text = $"{mine?.harmHp ?? 0}";
    }

    /// <summary>An officer has started a boss: who looks at them can go in now, and needn't start it.</summary>
    public static void FollowStart()
    {
        if (UI_Guild.Shown?.uiScript_pageMyBoss is { Object.Active: true } page) page.ReadAgain();
    }

    public override void BeginDay() => ReadAgain();

    public void CB_back() => Window?.CB_switchMyActivity();
    public void CB_chooseBoss1() => chooseBoss(0);
    public void CB_chooseBoss2() => chooseBoss(1);
    public void CB_chooseBoss3() => chooseBoss(2);
    public void CB_chooseBoss4() => chooseBoss(3);
    public void CB_chooseBoss5() => chooseBoss(4);

    public void CB_showRank()
    {
        if (Chosen is not { bossID: var id }) return;
        // The panel opens after two answers: the ranking, then the names and pictures of its
        // players. An empty ranking skips the second request, and an answer without data leaves
        // the panel shut.
        proto_Guild__bossRank(id, () =>
        {
            int[] users = [.. _listNowBossRank.Select(static row => row.userId).Distinct()];
            if (users.Length == 0) Show(null);
            else
            {
                Ask<Proto_Buddy_getUserDataBatch>(Proto_Buddy_getUserDataBatch.GetUrl(), body =>
                {
                    if (body.DATA is not null) Show(body.DATA);
                }, users);
            }
        });

        void Show(Proto_getUserDataBatch_userBriefData[]? users)
        {
            uiObj_notRank.Active = false;
            uiScript_guildBossRank.Object.Active = true;
            uiScript_guildBossRank.Init(id, _listNowBossRank, users);
        }
    }

    public void CB_showRewardDetail()
    {
        if (Chosen is not { } boss) return;
        uiObj_notRank.Active = false;
        uiScript_guildBossRewardDetail.Object.Active = true;
        uiScript_guildBossRewardDetail.Init(boss);
    }

    protected override void Update()
    {
        if (GLMisc.IsTimeIntervalOk_careAboutKey(nameof(UI_Guild_pageBoss) + "_Update", SecondsBetweenCounts)) refresh_bossTime();
    }

    static List<T> All<T>() where T : class, DataBase, new()
    {
        Tables.GetDataList(out List<T> rows);
        return rows;
    }

    static bool IsOpen(ProtoData_Guild__bossInfo boss) => ParseStatus(boss.status) is BossStatus.Ready or BossStatus.Battle;

    int IndexOf(int bossId) => _listBossInfo.FindIndex(boss => boss.bossID == bossId);

    /// <summary>The guild's starts of today and how many it has, then the same of the chosen boss.</summary>
    (int Used, int Most, int UsedOfBoss, int MostOfBoss) getNowBossTimes()
    {
        // The row for the guild's level says how many starts it has; without a row it has 0.
        int most = All<GameData_Guild>().FirstOrDefault(static row => row.lvl == Guild?.lvl)?.bossCount ?? 0;
        int mostOfBoss = Chosen is { } boss ? TermsOf(boss.bossID)?.termsValue ?? 0 : 0;
        // Capped, so callers can compare with == and the number left can't fall below 0: 4 starts
        // with 3 allowed count as 3.
        return (Math.Min(_listBossInfo.Sum(static each => each.startCount), most), most,
            Math.Min(Chosen?.startCount ?? 0, mostOfBoss), mostOfBoss);
    }

    /// <summary>
    /// Asks about all bosses, not just the chosen one, since the total of starts and the wait for
    /// another open boss depend on them all.
    /// </summary>
    void ReadAgain() => proto_Guild__bossInfo(BossIds, refresh_nowBossInfo);

    void proto_Guild__bossInfo(int[] bossIds, Action success)
    {
        // Without a guild or any ids success is never called, and the page stays as it is.
        if (Guild is not { } guild || bossIds.Length == 0) return;
        Ask<Proto_Guild__bossInfo>(Proto_Guild__bossInfo.GetUrl(), body =>
        {
            TakeInfo(body);
            success();
        }, guild.id, bossIds);
    }

    void TakeInfo(Proto_Guild__bossInfo answer)
    {
        foreach (ProtoData_Guild__bossInfo boss in (answer.DATA ?? []).Where(static boss => boss is not null))
        {
            if (IndexOf(boss.bossID) is >= 0 and var index) _listBossInfo[index] = boss;
            else _listBossInfo.Add(boss);
        }
        // The first answer uses up the wish: refresh then chooses this index, and a boss that the
        // answer lacks is forgotten.
        if (_defaultBossId > 0 && IndexOf(_defaultBossId) is >= 0 and var wanted) _nowChoosedIndex = wanted;
        _defaultBossId = -1;
    }

    void proto_Guild__bossRank(int bossId, Action success)
    {
        if (Guild is not { } guild) return;
        // Emptied before asking too, so that the last boss's places aren't shown as this one's.
        _listNowBossRank.Clear();
        Ask<Proto_Guild__bossRank>(Proto_Guild__bossRank.GetUrl(), body =>
        {
            _listNowBossRank.Clear();  // another boss's answer may have come meanwhile
            _listNowBossRank.AddRange((body.DATA ?? []).Where(static row => row is not null));
            success();
        }, guild.id, bossId);
    }

    void refresh()
    {
        for (int i = 0; i < uiArrObj_btnBoss.Length; i++)
        {
            uiArrObj_btnBoss[i].Active = i < _listBossInfo.Count;
            if (i < _listBossInfo.Count && LevelOf(_listBossInfo[i].bossID) is { } level)
                uiArrLabel_bossName[i].Text = level.name;
        }
        // The index is -1 unless a wanted boss was found, and then the first one is chosen.
        chooseBoss(Math.Max(0, _nowChoosedIndex));
    }

    void chooseBoss(int index)
    {
        if (Guild is not { } guild || _listBossInfo.Count == 0) return;
        // A button beyond the end chooses the last boss: index 4 with 3 bosses becomes 2.
        index = Math.Min(index, _listBossInfo.Count - 1);
        int id = _listBossInfo[index].bossID;
        if (TermsOf(id) is not { } terms) return;
        // Returns before the index changes, so a boss that is still locked leaves the earlier
        // choice standing.
        if (guild.lvl < terms.lvl)
        {
            UI_FloatText.Say("UI_Guild__bossOpenLv", terms.lvl);
            return;
        }
        _nowChoosedIndex = index;
        for (int i = 0; i < Math.Min(uiArrObj_btnBoss.Length, _listBossInfo.Count); i++)
        {
            // The chosen boss's own button is disabled, the others stay enabled.
            GLMisc.SetButtonEnable(uiArrObj_btnBoss[i], i != index, false);
            uiArrLabel_bossName[i].Color = i == index ? Color.Black : Color.White;
        }
        // The ranking comes first because refresh_nowBossInfo, at the end of ReadAgain, writes the
        // player's rank from it.
        proto_Guild__bossRank(id, ReadAgain);
    }

    void refresh_nowBossInfo()
    {
        if (Guild is null || Chosen is not { } boss || TermsOf(boss.bossID) is null || LevelOf(boss.bossID) is not { } level)
            return;
        if (level.enemyTrait.Length > 0)
        {
            LevelLooks.ShowTraits([uiSprite_trait1, uiSprite_trait2], level);
            uiTrans_bossName.Object.Active = true;
            // Read after ShowTraits, because the name moves aside for the second trait's icon.
            GLMisc.SetLocalX(uiTrans_bossName, uiSprite_trait2.Object.Active ? _X_POSITION_NAME_2 : _X_POSITION_NAME_1);
        }
        uiLabel_bossName.Text = level.name;
        refresh_bossTime();
        Refresh_myRankInfo();
        (int used, int most, _, _) = getNowBossTimes();
        uiLabel_todayTotalLeft.Text = $"{most - used}";
        // One open boss blocks the start of the others: the button is then disabled and bears
        // another text.
        bool isOpen = IsOpen(boss), waitsForOther = !isOpen && _listBossInfo.Exists(IsOpen);
        uiObj_open.Active = isOpen;
        uiObj_openNot.Active = !isOpen;
        uiLabel_bossHp.Text = isOpen ? $"{boss.currHp}" : Localization.Get("UI_Guild__HpClose");
        uiLabel_btnGoText.Text = Localization.Get("UI_Chapter_v2__start");
        uiLabel_btnOpenText.Text = Localization.Get(waitsForOther ? "UI_Guild__bossOpenLimit2" : "UI_Guild__bossOpenLimit");
        // Members of other ranks, or without a membership record, don't see the start button.
        uiObj_btnOpen.Active = (EnumGuildMemberClass?)UI_Guild.Membership?.purview is EnumGuildMemberClass.Master
            or EnumGuildMemberClass.ViceMaster;
        GLMisc.SetButtonEnable(uiObj_btnOpen, !waitsForOther, true);
        uiTexture_boss.Texture = GLMisc.LoadUITexture(_PREFIX_BOSS_TEXTURE + boss.bossID, FOLDER_TRXTURE_GUILD_BOSS_ICON);
        uiScript_heads.Show(level.ID, UI_Team.GetNowLevelTeam(level.ID));
    }

    void refresh_bossTime()
    {
        if (Chosen is not { } boss) return;
        // In seconds, and widened to long before adding.
        long left = (long)boss.startTime + boss.gameTime - Singleton<GameOnlineManager>.Get().ApiServerTimeSec;
        // 3725 seconds read "01:02:05". Hours aren't cut at a day, so 90000 seconds read
        // "25:00:00".
        uiLabel_bossTime.Text = left < 1
            ? Localization.Get("UI_Guild__BossClose")
            : $"{left / 3600:00}:{left % 3600 / 60:00}:{left % 60:00}";
    }
}
