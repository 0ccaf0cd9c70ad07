namespace Kazro.Client.Ui;

/// <summary>Gives the guild another name, for a price.</summary>
public sealed class UI_GuildChangeName : UIBase
{
    public GuildTextInput uiInput_name;
    public Sprite uiSprite_haveIcon, uiSprite_useIcon;
    public Label uiLabel_haveNum, uiLabel_useNum;

    readonly SingleRequest _request = new();

    static GuildPrice? Cost => GuildPrice.BeginningOf(GlobalConfigKey.GLOBAL_CONFIG_GUILD_CHANGE_NAME);

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        uiInput_name.Value = UI_Guild.MyGuild?.name ?? "";
        if (Cost is not { } cost) return;
        cost.ShowIcon(uiSprite_haveIcon);
        cost.ShowIcon(uiSprite_useIcon);
        uiLabel_haveNum.Text = $"{cost.Held}";
        uiLabel_useNum.Text = $"x{cost.Count}";
    }

    public void CB_cancel() => closeMe();

    public void CB_comfirm()
    {
        if (Cost is { } cost && !cost.IsCoveredBy(cost.Held) || uiInput_name.Checked() is not { Length: > 0 } name) return;
        _request.Send<Proto_Guild__changeGuildName>(Proto_Guild__changeGuildName.GetUrl(), body =>
        {
            Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numDecrease(body.DATA);
            if (UI_Guild.Shown is not { } window) return;
            window.BeginInit();
            if (IsVisible) closeMe();
        }, name);
    }
}
