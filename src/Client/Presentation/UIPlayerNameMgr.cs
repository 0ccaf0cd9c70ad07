namespace Kazro.Client.Presentation;

/// <summary>Keeps a bar with name, rank and rating over the head of every player shown in the city.</summary>
// After the camera: the bars hang where its picture shows the heads.
[RunOrder(200)]
public sealed partial class UIPlayerNameMgr : Component
{
    /// <summary>Every player that is shown counts as near.</summary>
    const float Range = int.MaxValue;

    /// <summary>Holds the bars; off, none shows.</summary>
    public Transform uiTrans_Add;

    readonly Dictionary<int, UIComponent_playerName> _dictComponent = [];
    readonly List<Player> _listNearPlayer = [];
    readonly List<int> checkedIds = [], removeIds = [];
    readonly SignalListener _signals = new();

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    public void ShowName() => uiTrans_Add.Object.Active = true;
    public void HideName() => uiTrans_Add.Object.Active = false;

    public void NearPlayerRename(int in_userID, string in_name)
    {
        if (_dictComponent.TryGetValue(in_userID, out UIComponent_playerName? bar)) bar.ShowName(in_name);
    }

    /// <summary>Takes all bars away.</summary>
    public void Clear()
    {
        foreach (UIComponent_playerName bar in _dictComponent.Values) GLMisc.ReleaseUIComponent(bar);
        _dictComponent.Clear();
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Chat__NewBubbleMessage>(OnBubbleMessage);
        _signals.Listen<Signal_Player__ClearanceLevelUp>(OnClearanceLevelUp);
        _signals.Listen<Signal_Player__MasterDataChangeCompositeValue>(OnCompositeValue);
    }

    protected override void OnDestroyed() => _signals.Dispose();

    protected override void LateUpdate()
    {
        if (!Singleton<CitySyncManager>.Valid() || !Singleton<PlayerManager>.Valid() || !GLMisc.IsNowAtCity()) return;
        _listNearPlayer.Clear();
        Singleton<CitySyncManager>.Get().GetNearbyPlayers(Range, _listNearPlayer);
        _listNearPlayer.Add(Master);
        checkedIds.Clear();
        foreach (Player player in _listNearPlayer)
        {
            if (!_dictComponent.TryGetValue(player.UserID, out UIComponent_playerName? bar))
            {
                bar = GLMisc.GetUIComponent<UIComponent_playerName>(Name_UIComponent.UIComponent_playerName, uiTrans_Add);
                if (bar is null) continue;
                bar.Init(player, Master.UserID);
                _dictComponent.Add(player.UserID, bar);
            }
            bar.UpdateInfo(player);
            checkedIds.Add(player.UserID);
        }
        if (checkedIds.Count < _dictComponent.Count) RemoveOthers();
        PlaceBars();
    }

    void RemoveOthers()
    {
        removeIds.Clear();
        foreach (int id in _dictComponent.Keys)
            if (!checkedIds.Contains(id)) removeIds.Add(id);
        foreach (int id in removeIds)
        {
            _dictComponent.Remove(id, out UIComponent_playerName? bar);
            GLMisc.ReleaseUIComponent(bar);
        }
    }

    void OnBubbleMessage(MessageData_client in_clientMsgData)
    {
        if (_dictComponent.TryGetValue(in_clientMsgData.SrcUserId, out UIComponent_playerName? bar))
            bar.ShowBubbleText(in_clientMsgData.Shown);
    }

    void OnClearanceLevelUp(int in_newLevel)
    {
        if (_dictComponent.TryGetValue(Master.UserID, out UIComponent_playerName? bar))
            bar.UpdateClearanceLevel(Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(in_newLevel));
    }

    void OnCompositeValue(int oldNum, int newNum)
    {
        if (_dictComponent.TryGetValue(Master.UserID, out UIComponent_playerName? bar)) bar.UpdateCompositeValue(newNum);
    }
}
