namespace Kazro.Client.Ui;

/// <summary>Who wants to join the guild.</summary>
public sealed class UI_Guild_pageMyInfo__joinRequest : Component
{
    public static void Proto_Guild__joinRequestList() => ServerRequest.Send<Proto_Guild__joinRequestList>(Net.Proto_Guild__joinRequestList.GetUrl(),
        static body => HintObject_Guild__joinRequest.RefreshJoinRequestUserId(body.DATA));
}
