namespace Kazro.Client.Ui;

/// <summary>A skin on the wheel.</summary>
public sealed class UIComponent_avatar : TappedRow
{
    public const string FOLDER_UI_SKIN_TRXTURE = "Skin";

    public TextureWidget uiTexture_icon;
    public SceneObject uiObj_lock;

    public GameData_ModelAvatar? Data { get; private set; }

    public override void Reset()
    {
        base.Reset();
        uiObj_lock.Active = false;
    }

    public void Init(GameData_ModelAvatar in_data)
    {
        Data = in_data;
        uiTexture_icon.Texture = GLMisc.LoadUITexture(in_data.icon, FOLDER_UI_SKIN_TRXTURE);
        uiObj_lock.Active = !UI_ChangeAvatar.IsSkinUnlocked(in_data.ID);
    }

    public override void CB_Click() => GetComponentAbove<UICtrl_avatar>()?.TurnTo(this);
}
