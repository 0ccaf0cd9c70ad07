/*
 * Keeps the icon tapped in the picker and sends it only when CB_back runs; with nothing tapped, or
 * the guild's present icon, the panel closes without a request.
 */
namespace Kazro.Client.Ui;

/// <summary>Another icon for the guild: the choice is sent when the panel is left.</summary>
public sealed class UI_Guild_pageMyInfo__changeIcon : GuildPage
{
    public UICtrl_chooseGuildIcon uiCtrl_guildIcon;

    string _choosedIconName = "";

    public override void Init()
    {
        _choosedIconName = "";
        if (UI_Guild.MyGuild is { } guild) uiCtrl_guildIcon.RefreshData(guild.icon, CallBack_iconChoosed);
    }

    public void CallBack_iconChoosed(string iconName) => uiCtrl_guildIcon.SetChoosed(_choosedIconName = iconName);

    public void CB_back()
    {
        if (_choosedIconName.Length == 0 || _choosedIconName == UI_Guild.MyGuild?.icon) Leave();
        else Ask<Proto_Guild__changeGuildIcon>(Proto_Guild__changeGuildIcon.GetUrl(), _ => Leave(), _choosedIconName);
    }

    void Leave()
    {
        // Leave also runs as the answer to the request, and Window can be null by then.
        if (Window is not { } window) return;
        Object.Active = false;
        window.uiScript_pageMyInfo.uiObj_memberList.Active = true;
        window.BeginInit();
    }
}
