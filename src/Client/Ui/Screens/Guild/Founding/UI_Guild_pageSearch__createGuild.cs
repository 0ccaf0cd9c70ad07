namespace Kazro.Client.Ui;

/// <summary>Founds a guild: name, notice and icon, for a price.</summary>
public sealed class UI_Guild_pageSearch__createGuild : GuildPage
{
    public UICtrl_createGuildIcon uiCtrl_icon;
    public Sprite uiSprite_icon, uiSprite_costIcon;
    public GuildTextInput uiInput_name, uiInput_announce;
    public ItemTipTrigger uiScript_costTip;
    public Label uiLabel_costData;

    readonly SingleRequest _request = new();
    string _choosedIconName = "";

    static GuildPrice? Cost => GuildPrice.Of(GlobalConfigKey.GLOBAL_CONFIG_CREATE_GUILD);

    public override void Init()
    {
        _choosedIconName = uiInput_name.Value = uiInput_announce.Value = "";
        uiCtrl_icon.RefreshData(null, CallBack_iconChoosed);
        if (Cost is not { } cost) return;
        cost.ShowIcon(uiSprite_costIcon, uiScript_costTip);
        uiLabel_costData.Text = $"{cost.Count}";
    }

    public void CB_cancel() => Object.Active = false;

    public void CallBack_iconChoosed(string in_iconName)
    {
        _choosedIconName = in_iconName;
        uiCtrl_icon.SetChoosed(in_iconName);
        uiSprite_icon.Source = GuildLook.Icon(in_iconName);
    }

    public void CB_create()
    {
        if (uiInput_name.Value.Length == 0)
        {
            UI_FloatText.Say("UI_Guild__noName");
            return;
        }
        if (Cost is not { } cost || !cost.IsCoveredBy(cost.Held) || uiInput_name.Checked() is not { Length: > 0 } name) return;
        string notice = uiInput_announce.Checked();
        if (notice.Length == 0 && uiInput_announce.Value.Length > 0) return;
        _request.Send<Proto_Guild__create>(Proto_Guild__create.GetUrl(), static body =>
        {
            Bag.UpdateData_numDecrease(body.DATA?.usedItemList);
            UI_Guild.Proto_Task_getList();  // the guild's tasks come with it
            UI_Guild.Shown?.BeginInit();
        }, name, _choosedIconName, notice);
    }
}
