namespace Kazro.Client.Players;

/// <summary>Today's salary of the guild waits.</summary>
public sealed class HintObject_Guild__salary : HintObjectLeaf
{
    public override bool CheckState() => MyGuild is { guildUserInfo.wage_count: 0, resolved: 1 };
}
