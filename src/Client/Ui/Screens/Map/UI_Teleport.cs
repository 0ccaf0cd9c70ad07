namespace Kazro.Client.Ui;

/// <summary>
/// The map: cities and their areas at the left, the chosen area with its ports at the right, and the way there.
/// </summary>
public sealed partial class UI_Teleport : UIBase
{
    const string _TEXTURE_FOLDER_WORLD_MAP = "WorldMap";
    const int None = -1, PlayIsOpen = 1;

    public UICtrl_teleportCity uiCtrl_city;
    public TextureWidget uiTexture_worldMap;
    public Transform uiTrans_teleportPortAddTo;
    public Sprite uiSprite_teleportPortCost;
    public Label uiLabel_teleportPortCost, uiLabel_nowName, uiLabel_nowDesc;
    public SceneObject uiObj_teleportInfo, uiObj_btnTeleport, uiObj_noPort;

    /// <summary>All that lies on the map: ports, marks and random plays.</summary>
    readonly List<UIComponentBase> _items = [];
    GameData_Teleport? _nowTeleportData;
    bool _isAsking;

    /// <summary>The world whose area the map shows when it next opens; -1 for the one where the player is.</summary>
    public static int StartWorldId { get; set; } = None;

    internal static UI_Teleport? Open => UIMgr.GetUI<UI_Teleport>(Name_UI.UI_Teleport);

    static int CurrentWorld => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldID ?? None;

    protected override void OnCreated() =>
        _signals.Listen<Signal_Player__MasterDataChangeStamina>((now, _) => ShowWhetherPayable(now));

    public override void Init()
    {
        base.Init();
        refreshTopItemList([GlobalConfig.ITEM_CSV_ID_STAMINIA]);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        List<List<GameData_Teleport>> cities = ListedAreas();
        uiObj_noPort.Active = cities.Count == 0;
        uiCtrl_city.RefreshData(cities, StartWorldId == None ? CurrentWorld : StartWorldId);
        StartWorldId = None;
    }

    public void CallBack_areaClicked(GameData_Teleport in_areaData)
    {
        foreach (UIComponentBase item in _items) GLMisc.ReleaseUIComponent(item);
        _items.Clear();
        AddPorts(in_areaData);
        uiTexture_worldMap.Texture = GLMisc.LoadUITexture(in_areaData.portIcon, _TEXTURE_FOLDER_WORLD_MAP);
        AddMarks(in_areaData);
        AddRandomPlays(in_areaData);
        uiCtrl_city.CallBack_chooseCity(WorldOf(in_areaData)?.city ?? None, in_areaData.areaId);
    }

    void AddPorts(GameData_Teleport area)
    {
        foreach (GameData_Teleport port in OpenPortsOf(area.areaId))
        {
            if (Add<UIComponent_teleportPort>(port.ID, 0, 0) is not { } widget) return;
            widget.Init(port);
            (int x, int y) = port.iconPosition.Split('_') is [var across, var up]
                ? (GLMisc.ToInt(across), GLMisc.ToInt(up))
                : (0, 0);
            widget.SetPosition(x, y);
        }
        (_items.FirstOrDefault() as UIComponent_teleportPort)?.CB_Click();
    }

    void AddMarks(GameData_Teleport area)
    {
        string marks = area.markIconPosition;
        if (TracedPlace() is (var port, var mark) && port.areaId == area.areaId) marks += "|" + mark;
        foreach ((int index, VecInt3 one) in GLMisc.ParseMultiVec3FromStr(marks).Index())
            Add<UIComponent_worldMarkIcon>(index, one.y, one.z)?.Init(one.x);
    }

    void AddRandomPlays(GameData_Teleport area)
    {
        if (SceneSingleton<CityRandomPlayMgr>.Get() is not { } plays
            || GetTeleportDataOfWorldId(area.portWorldId) is not { } first)
        {
            return;
        }
        foreach (int world in Ports.Where(port => port.areaId == first.areaId).Select(static port => port.portWorldId).Distinct())
            foreach (ProtoData_RandomPlay__level play in plays.GetRandomPlayInfo(world)?.arrLevel ?? [])
                if (play.status == PlayIsOpen && GetRandomIconData(world, play.positionId) is { } icon
                    && GLMisc.ParseMultiVec3FromStr(icon.iconPosition, '_')
                        .FindAll(place => place.x == area.areaId) is [var at, ..])
                {
                    Add<UIComponent_worldRandomPlayIcon>(icon.ID, at.y, at.z);
                }
    }

    T? Add<T>(int id, int x, int y) where T : UIComponentBase
    {
        if (GLMisc.GetUIComponent<T>(typeof(T).Name, uiTrans_teleportPortAddTo) is not { } item) return null;
        item.Object.Name = $"{typeof(T).Name}_{id}";
        GLMisc.SetLocalXY(item.Transform, x, y);
        _items.Add(item);
        return item;
    }

    public void CallBack_teleportClicked(GameData_Teleport in_data)
    {
        _nowTeleportData = in_data;
        uiObj_teleportInfo.Active = true;
        foreach (UIComponent_teleportPort port in _items.OfType<UIComponent_teleportPort>())
            port.SetChoose(port.Data?.ID == in_data.ID);
        uiLabel_nowName.Text = in_data.portName;
        uiLabel_nowDesc.Text = in_data.portDesc;
        Belongings.ShowIcon(uiSprite_teleportPortCost, GlobalConfig.ITEM_CSV_ID_STAMINIA);
        uiLabel_teleportPortCost.Text = $"{CostOf(in_data)}";
        ShowWhetherPayable(Singleton<PlayerManager>.Get().Master.Stamina);
    }

    void ShowWhetherPayable(int stamina) =>
        GLMisc.SetButtonEnable(uiObj_btnTeleport, _nowTeleportData is { } port && stamina >= CostOf(port), false);

    static int CostOf(GameData_Teleport port)
    {
        bool leavesCity = GetTeleportDataOfWorldId(CurrentWorld) is { } here && WorldOf(here) is { } from
            && WorldOf(port) is { } to && from.city != to.city;
        return port.staminaCost
            + (leavesCity ? GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_TELEPORT_CROSS_CITY_COST) : 0);
    }

    public void CB_teleport()
    {
        // A second press while the first is on its way would pay twice.
        if (_nowTeleportData is not { } port || _isAsking) return;
        if (GetTeleportDataOfWorldId(CurrentWorld) is not { } here)
        {
            Debug.LogError("can't find now World teleport: " + CurrentWorld);
            return;
        }
        _isAsking = true;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Teleport>(Proto_Teleport.GetUrl(), (body, text) =>
        {
            _isAsking = false;
            if (body.RESULT != 1)
            {
                Debug.LogError("Response error: " + text);
                return;
            }
            Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
            GLMisc.CityTeleport(port);
            // Nothing that the map was opened from may hide where he has come to.
            UIMgr.CmdUI<UICmd_BackUI>.Send(CloseBar.SCENE_ROOT_SIGN);
        }, here.ID, port.ID);
    }
}
