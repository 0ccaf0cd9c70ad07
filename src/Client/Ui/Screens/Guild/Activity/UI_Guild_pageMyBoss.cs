namespace Kazro.Client.Ui;

/// <summary>The bosses that a guild fights together.</summary>
public sealed class UI_Guild_pageMyBoss : GuildPage
{
    public override void Init() { }

    public void SwitchToBoss(int in_bossId) { }

    public void CB_back() => Window?.CB_switchMyActivity();
}
