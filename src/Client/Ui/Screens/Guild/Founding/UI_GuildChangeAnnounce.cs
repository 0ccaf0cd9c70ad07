namespace Kazro.Client.Ui;

/// <summary>Gives the guild another notice.</summary>
public sealed class UI_GuildChangeAnnounce : UIBase
{
    public GuildTextInput uiInput_announce;

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        uiInput_announce.Value = UI_Guild.MyGuild?.note ?? "";
    }

    public void CB_cancel() => closeMe();

    public void CB_comfirm()
    {
        if (uiInput_announce.Checked() is not { Length: > 0 } notice) return;
        ServerRequest.Send<Proto_Guild__changeGuildAnnounce>(Proto_Guild__changeGuildAnnounce.GetUrl(), _ =>
        {
            if (UI_Guild.Shown is not { } window) return;
            window.BeginInit();
            if (IsVisible) closeMe();
        }, notice);
    }
}
