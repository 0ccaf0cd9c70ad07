namespace Kazro.Client.Ui;

/// <summary>A page of the codex: modules of different heights, one below the other.</summary>
public sealed class UICtrl_CodexCommonList : Component
{
    const float _MODULE_OFFSET_Y = -50;

    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    readonly List<CodexModule> _listComponent = [];
    float _posPtr;

    public IReadOnlyList<CodexModule> Modules => _listComponent;

    /// <summary>The module's layout is named as its class.</summary>
    public void AddModule<T>(Action<T> fill) where T : CodexModule
    {
        if (GLMisc.GetUIComponent<T>(typeof(T).Name, uiTrans_addTo) is not { } module) return;
        module.Object.Name = $"{typeof(T).Name}_{_listComponent.Count}";
        fill(module);
        GLMisc.SetLocalXY(module.Transform, 0, _posPtr);
        _posPtr += _MODULE_OFFSET_Y - CodexText.HeightOf(module.Transform);
        _listComponent.Add(module);
    }

    public void Clear()
    {
        // The rows in them come from pools too.
        foreach (UIComponentBase row in uiTrans_addTo.Object.GetComponentsBelow<UIComponentBase>(true).AsEnumerable().Reverse())
            if (row.PrefabName.Length > 0) GLMisc.ReleaseUIComponent(row);
        _listComponent.Clear();
        _posPtr = 0;
        ResetPanelPosition();
    }

    public void ResetPanelPosition() => uiScrollView.ResetPosition();
}
