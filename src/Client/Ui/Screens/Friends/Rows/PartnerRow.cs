namespace Kazro.Client.Ui;

/// <summary>Base of the rows by which a conversation is chosen.</summary>
public abstract class PartnerRow : PlayerRow
{
    public SceneObject uiObj_bgChoosed, uiObj_newMessage;

    public override void Reset()
    {
        base.Reset();
        uiObj_newMessage.Active = false;
        SetChoose(false);
    }

    public virtual void SetChoose(bool isChosen) => uiObj_bgChoosed.Active = isChosen;

    public void ShowNewMessageIcon() => uiObj_newMessage.Active = true;

    public void DoClicked()
    {
        if (UserId != -1) Choose();
    }

    protected abstract void Choose();
}
