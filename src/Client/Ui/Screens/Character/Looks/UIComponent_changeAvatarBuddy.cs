namespace Kazro.Client.Ui;

/// <summary>A buddy on the appearance screen.</summary>
public sealed class UIComponent_changeAvatarBuddy : TappedRow
{
    public SceneObject uiObj_choosed, uiObj_unchoosed, uiObj_lock;
    public Sprite uiSprite_portrait;
    public Label uiLabel_name, uiLabel_subName;

    public GameData_Buddy? Data { get; private set; }

    public override void Reset()
    {
        base.Reset();
        Data = null;
        uiLabel_name.Text = uiLabel_subName.Text = "";
        SetChoose(false);
    }

    /// <param name="in_buddy">None while the player doesn't have it.</param>
    public void Init(GameData_Buddy in_data, Buddy? in_buddy)
    {
        Data = in_data;
        uiObj_lock.Active = uiSprite_portrait.IsGrey = in_buddy is null;
        uiSprite_portrait.Source =
            UIAtlasMgr.Portrait.GetSprite(GLMisc.GetCharacterDefaultBiaoIcon(in_data.ID) + GlobalConfig.PORTRAIT_SUFFIX__TILE);
        GameData_Character? character = in_buddy?.BindChar.OrNull()?.Data ?? UI_Character.FirstCharacterOf(in_data);
        uiLabel_name.Text = character?.name ?? "";
        uiLabel_subName.Text = character?._subname ?? "";
    }

    public void SetChoose(bool in_choose)
    {
        uiObj_choosed.Active = in_choose;
        uiObj_unchoosed.Active = !in_choose;
    }

    public override void CB_Click() => UI_ChangeAvatar.Opened?.CallBack_chooseBuddy(Data);
}
