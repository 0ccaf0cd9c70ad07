/*
 * Shows the doors to the guild's tasks, shops and boss, and passes each press on to the window.
 * Init decides which doors are open, sets those side by side from the left, then shifts their
 * parent so that the group stands in the middle.
 */
namespace Kazro.Client.Ui;

/// <summary>What there is to do in the guild, as far as its level has opened it.</summary>
public sealed class UI_Guild_pageMyActivity : GuildPage
{
    static readonly int[] _X_POSITION_ARRAY = [-552, -184, 184, 552];

    /// <summary>Around the doors: it brings those that there are into the middle.</summary>
    public Transform uiTrans_doors;
    public SceneObject uiObj_btnTask, uiObj_btnShop, uiObj_btnMasterShop, uiObj_btnBoss;

    public override void Init()
    {
        if (UI_Guild.MyGuild is not { admin: > 0 } guild) return;
        uiObj_btnTask.Active = UI_Guild.IsOpen(GuildFeature.Tasks);
        uiObj_btnShop.Active = UI_Guild.IsOpen(GuildFeature.Shop);
        // Needs both the guild's level and the player to be the guild's master.
        uiObj_btnMasterShop.Active = UI_Guild.IsOpen(GuildFeature.MasterShop)
            && guild.admin == Singleton<PlayerManager>.Get().Master.UserID;
        uiObj_btnBoss.Active = UI_Guild.IsOpen(GuildFeature.Boss);
        SceneObject[] open = Array.FindAll([uiObj_btnTask, uiObj_btnShop, uiObj_btnMasterShop, uiObj_btnBoss],
            static button => button.Active);
        for (int place = 0; place < open.Length; place++) GLMisc.SetLocalX(open[place].Transform, _X_POSITION_ARRAY[place]);
        // Two open doors stand at -552 and -184, so the parent moves by 368 and they appear at
        // -184 and 184. With all four the shift is 0.
        if (open.Length > 0) GLMisc.SetLocalX(uiTrans_doors, -(_X_POSITION_ARRAY[0] + _X_POSITION_ARRAY[open.Length - 1]) / 2f);
    }

    public void CB_guildTask()
    {
        Window?.CallBack_switchMyGuildTask();
        HintObject_Guild__taskRefresh.ManualDeactiveRedDot();
    }

    public void CB_guildShop() => Window?.CallBack_switchMyGuildShop(false);
    public void CB_guildMasterShop() => Window?.CallBack_switchMyGuildShop(true);
    public void CB_guildBoss() => Window?.CallBack_switchMyGuildBoss();
}
