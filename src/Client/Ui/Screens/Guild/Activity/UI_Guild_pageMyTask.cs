/*
 * Lists the player's guild tasks under the guild's experience bar, and reads both anew when a day
 * begins. Its shop button opens the members' shop, or says that the guild hasn't opened it yet.
 */
namespace Kazro.Client.Ui;

/// <summary>The tasks that the player does for his guild.</summary>
public sealed class UI_Guild_pageMyTask : GuildPage
{
    public ProgressBar uiBar_exp;
    public Label uiLabel_barData;
    public UICtrl_guildTask uiCtrl_guildTask;
    public SceneObject uiObj_nothing;

    public override void Init()
    {
        if (UI_Guild.MyGuild is null) return;
        GuildLook.ShowExperience(uiLabel_barData, uiBar_exp);
        uiCtrl_guildTask.RefreshData(Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(EnumTaskType.GuildTask, true, ""));
        // Counted after RefreshData, which skips steps without data, so a list of nothing but such
        // steps shows the notice too.
        uiObj_nothing.Active = uiCtrl_guildTask.Rows.Count == 0;
    }

    public override void BeginDay() => Init();

    public void CB_back() => Window?.CB_switchMyActivity();

    public void CB_guildShop()
    {
        if (UI_Guild.IsOpen(GuildFeature.Shop)) Window?.CallBack_switchMyGuildShop(false);
        else UI_FloatText.Say("UI_Guild__guildShopNotOpen");
    }
}
