namespace Kazro.Client.Ui;

/// <summary>A wheel of skins; the one that comes to rest in its middle is tried on.</summary>
public sealed class UICtrl_avatar : RowList<UIComponent_avatar>
{
    const int _X_STEP = 164;
    const float SnapStrength = 14;

    public UICtrl_circleScrollSimu uiCtrl_circle;

    GameData_ModelAvatar? _nowCenterSkinData;
    float _lastPanelOffsetX = float.NaN;

    protected override Vector2 PlaceOf(int index) => new(_X_STEP * index, 0);

    /// <summary>Those that the player has come first.</summary>
    public void RefreshData(List<GameData_ModelAvatar> in_skins, bool in_resetPanel)
    {
        ClearComponent();
        (_nowCenterSkinData, _lastPanelOffsetX) = (null, float.NaN);
        if (in_resetPanel) ResetPanelPosition();
        foreach (GameData_ModelAvatar skin in in_skins.OrderBy(static skin => !UI_ChangeAvatar.IsSkinUnlocked(skin.ID)))
            AddRow(Name_UIComponent.UIComponent_avatar, $"{Name_UIComponent.UIComponent_avatar}_{skin.ID}")?.Init(skin);
        uiCtrl_circle.Init();
    }

    public void ManualSelectModel(int in_skinId)
    {
        int index = _listComponent.FindLastIndex(cell => cell.Data?.ID == in_skinId);
        if (index >= 0) uiScrollView.MoveBy(-PlaceOf(index));
    }

    /// <summary>Lets a cell glide into the middle.</summary>
    public void TurnTo(UIComponent_avatar cell) => SpringMotion.Begin(uiScrollView.Object, -cell.Transform.LocalPosition, SnapStrength);

    public void CB_dragEnd()
    {
        if (_listComponent.ElementAtOrDefault(uiCtrl_circle.CenterIdx) is { } cell) TurnTo(cell);
    }

    // Late: the wheel has found its middle by then.
    protected override void LateUpdate()
    {
        float offset = uiScrollView.Panel.ClipOffset.X;
        bool rests = offset == _lastPanelOffsetX;
        _lastPanelOffsetX = offset;
        if (!rests || _listComponent.ElementAtOrDefault(uiCtrl_circle.CenterIdx)?.Data is not { } skin || skin == _nowCenterSkinData) return;
        _nowCenterSkinData = skin;
        UI_ChangeAvatar.Opened?.CallBack_choosedSkinChange(skin);
    }
}
