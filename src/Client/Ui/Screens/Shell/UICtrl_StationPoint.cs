namespace Kazro.Client.Ui;

/// <summary>A server on the map. Place for one that isn't there is a station out of use.</summary>
public sealed class UICtrl_StationPoint : Component, IClickHandler
{
    const int Recommended = 1;

    /// <summary>One for each status.</summary>
    public SceneObject[] arrObj_statusList = [];
    public SceneObject uiObj_recommendTag, uiObj_select;
    public Transform uiObj_effect;
    public Label uiLabel_name;

    ProtoData_ServerStatus? _server;
    CommonEffect? _effect;

    static UI_ChooseServer? Screen => UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer);

    public void Init(ProtoData_ServerStatus? in_server)
    {
        _server = Screen is null ? null : in_server;
        uiLabel_name.Text = _server?.server_name ?? "";
        uiObj_recommendTag.Active = _server?.customize_status == Recommended;
        for (int i = 0; i < arrObj_statusList.Length; i++) arrObj_statusList[i].Active = i == _server?.status;
        Callback_refreshSelect(Screen?.CurrentServer);
    }

    public void Callback_refreshSelect(ProtoData_ServerStatus? in_server)
    {
        if (_effect != null) _effect!.Term();
        _effect = null;
        uiObj_select.Active = in_server is not null && in_server.server_name == _server?.server_name;
        if (uiObj_select.Active) _effect = GLMisc.PlayUIEffect("eff_UI_fuwuqi", uiObj_effect, false);
    }

    // The kit tells no click after a drag.
    public void OnClick()
    {
        if (Screen is { } screen) screen.Callback_chooseServer(_server);
    }
}
