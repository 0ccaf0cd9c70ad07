namespace Kazro.Client.Ui;

/// <summary>A wheel of skins; the one that comes to rest in its middle is tried on.</summary>
public sealed class UICtrl_avatar() : RowList<UIComponent_avatar>(int.MaxValue, _X_STEP, 0)
{
    const int _X_STEP = 164;
    const float SnapStrength = 14;

    public UICtrl_circleScrollSimu uiCtrl_circle;
    /// <summary>Lies behind the cells, long enough for the first and the last to come into the middle.</summary>
    public Widget uiWidget_reach;

    GameData_ModelAvatar? _nowCenterSkinData;
    float _lastPanelOffsetX = float.NaN;

    /// <summary>Those that the player has come first.</summary>
    public void RefreshData(List<GameData_ModelAvatar> skins, bool in_resetPanel)
    {
        ClearComponent();
        _nowCenterSkinData = null;
        _lastPanelOffsetX = float.NaN;
        if (in_resetPanel) ResetPanelPosition();
        foreach (GameData_ModelAvatar skin in skins.OrderBy(static skin => !UI_ChangeAvatar.IsSkinUnlocked(skin.ID)))
            AddRow(skin.ID)?.Init(skin);
        float way = _X_STEP * Math.Max(0, _listComponent.Count - 1);
        uiWidget_reach.Width = way + uiScrollView.Size.X;
        GLMisc.SetLocalX(uiWidget_reach.Transform, way / 2);
        uiCtrl_circle.Init();
    }

    public void ManualSelectModel(int skinId)
    {
        int index = _listComponent.FindLastIndex(cell => cell.Data?.ID == skinId);
        if (index >= 0) uiScrollView.MoveBy(new Vector2(-_X_STEP * index, 0));
    }

    /// <summary>Lets a cell glide into the middle.</summary>
    public void TurnTo(UIComponent_avatar cell) =>
        SpringMotion.Begin(uiScrollView.Object, -cell.Transform.LocalPosition, SnapStrength);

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
        if (!rests || _listComponent.ElementAtOrDefault(uiCtrl_circle.CenterIdx)?.Data is not { } skin
            || skin == _nowCenterSkinData)
        {
            return;
        }
        _nowCenterSkinData = skin;
        UI_ChangeAvatar.Opened?.CallBack_choosedSkinChange(skin);
    }
}
