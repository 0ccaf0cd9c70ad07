namespace Kazro.Client.Players;

/// <summary>The same of players who are no friends.</summary>
public sealed class HintObject_Private__Message : HintObjectLeaf
{
    public override bool CheckState() =>
        Singleton<MessageManager>.Get().HasNewPrivateMessage(HintObject_Friend__Message.NowTalkingTo());
}
