namespace Kazro.Client.Ui;

/// <summary>Somebody who has applied to the guild.</summary>
public sealed class UIComponent_guildJoinRequest : PlayerRow
{
    public Label uiLabel_compositeValue;

    static UI_Guild_pageMyInfo__joinRequest? Requests => UI_Guild.Shown?.uiScript_pageMyInfo.uiScript_joinRequest;

    public void Init(ProtoData_Guild__joinRequestList applicant)
    {
        ShowPlayer(applicant.user_id, applicant.portrait, applicant.box);
        ShowName(applicant.user_name);
        uiLabel_compositeValue.Text = $"{applicant.comval}";
    }

    public void CB_accept() => Requests?.CallBack_accept(UserId, UserName);
    public void CB_reject() => Requests?.CallBack_reject(UserId);
}
