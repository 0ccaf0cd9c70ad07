namespace Kazro.Client.Ui;

/// <summary>A port on the map; a line leads to its name, in one column with the others.</summary>
public sealed class UIComponent_teleportPort : UIComponentBase
{
    const float _X_NAME_SHOULD_BE = -256;
    const int _LENGTH_NAME_LINE_ORI = 300;

    public SceneObject uiObj_choose, uiObj_choose2, uiObj_unchoose, uiObj_unchoose2;
    public Label uiLabel_name, uiLabel_name2;
    public Transform uiTrans_name;
    public Sprite uiSprite_nameLine;

    public GameData_Teleport? Data { get; private set; }

    public override void Reset()
    {
        Data = null;
        SetChoose(false);
    }

    public void Init(GameData_Teleport in_data) => uiLabel_name.Text = uiLabel_name2.Text = (Data = in_data).portName;

    public void SetPosition(int in_x, int in_y)
    {
        GLMisc.SetLocalXY(Transform, in_x, in_y);
        GLMisc.SetLocalX(uiTrans_name, _X_NAME_SHOULD_BE - in_x);
        uiSprite_nameLine.Width = _LENGTH_NAME_LINE_ORI - (int)(_X_NAME_SHOULD_BE - in_x);
    }

    public void SetChoose(bool in_choose)
    {
        uiObj_choose.Active = uiObj_choose2.Active = in_choose;
        uiObj_unchoose.Active = uiObj_unchoose2.Active = !in_choose;
    }

    public void CB_Click()
    {
        if (Data is not null) UI_Teleport.Open?.CallBack_teleportClicked(Data);
    }
}
