namespace Kazro.Client.Ui;

/// <summary>The strip of pools, as wide as the screen; a short one stands in its middle.</summary>
public sealed class UICtrl_PoolList : Component
{
    const float _POOL_SLOT_OFFSET_X = 477, _PANEL_OFFSET_Y = 11;

    public Panel uiPanel;
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    readonly List<UIComponent_pool> _listComponent = [];

    public void RefreshData(List<ProtoData_Gacha__getPoolList> in_poolList)
    {
        // Measured each time: the window may have changed.
        float width = UIMgr.GetScreenSize(4).x;
        uiPanel.ClipRegion = new Vector4(0, _PANEL_OFFSET_Y, width, uiPanel.ViewSize.Y);
        GLMisc.SetLocalX(uiTrans_addTo, -(width - _POOL_SLOT_OFFSET_X) / 2);

        _listComponent.ReleaseAll();
        for (int i = 0; i < in_poolList.Count; i++)
        {
            if (in_poolList[i] is not { stage_type: not UI_Gacha.StageOfPool } pool) continue;
            if (_listComponent.AddPooled(Name_UIComponent.UIComponent_pool, uiTrans_addTo) is not { } banner) continue;
            banner.Object.Name = $"{Name_UIComponent.UIComponent_pool}_{pool.id}";
            banner.Init(i, pool);
        }
        float start = Math.Max(0, width - _POOL_SLOT_OFFSET_X * _listComponent.Count) / 2;
        for (int k = 0; k < _listComponent.Count; k++)
            GLMisc.SetLocalXY(_listComponent[k].Transform, start + _POOL_SLOT_OFFSET_X * k, 0);
    }

    public void Callback_chooseComponent(int in_chooseIndex)
    {
        foreach (UIComponent_pool banner in _listComponent) banner.Callback_choose(in_chooseIndex);
    }

    /// <summary>Scrolls to the pool of that place in the pool list.</summary>
    public void CenterAtStep(int in_index)
    {
        float way = _listComponent.Find(banner => banner.Index == in_index)?.Transform.LocalPosition.X ?? 0;
        float most = _POOL_SLOT_OFFSET_X * _listComponent.Count - uiPanel.ViewSize.X;
        if (most > 0) uiScrollView.MoveBy(new Vector2(uiPanel.ClipOffset.X - Math.Min(way, most), 0));
    }

    public void HideHintObject(int in_index) => _listComponent.ElementAtOrDefault(in_index)?.Callback_freeRecover();
    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_hori(uiPanel, 0);
}
