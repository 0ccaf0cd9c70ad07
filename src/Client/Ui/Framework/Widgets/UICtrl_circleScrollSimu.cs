namespace Kazro.Client.Ui;

/// <summary>Makes a list that scrolls sideways look like a wheel: what is off the middle is smaller and lies behind.</summary>
public sealed class UICtrl_circleScrollSimu : Component
{
    const float _MIN_SCALE = 0.85f, _SCREEN_POS_X_EDGE = 164;
    const int _STEP_DEPTH = 6;

    readonly record struct Item(Transform Place, Widget[] Widgets, int[] Depths);

    public Panel uiPanel_scroll;
    /// <summary>The parent of the items.</summary>
    public Transform uiTrans_addTo;

    readonly List<Item> _listChildTrans = [];
    int _centerIdx = -1;

    public int CenterIdx => _centerIdx;

    /// <summary>Reads the items anew.</summary>
    public void Init()
    {
        Clear();
        foreach (Transform child in uiTrans_addTo.Children)
        {
            Widget[] widgets = [.. child.Object.GetComponentsBelow<Widget>(true)];
            _listChildTrans.Add(new Item(child, widgets, Array.ConvertAll(widgets, static widget => widget.Depth)));
        }
    }

    public void Clear() => _listChildTrans.Clear();

    protected override void Update()
    {
        if (_listChildTrans.Count == 0) return;
        float middle = uiPanel_scroll.ClipOffset.X;
        _centerIdx = 0;
        for (int i = 1; i < _listChildTrans.Count; i++)
            if (Away(i, middle) < Away(_centerIdx, middle)) _centerIdx = i;
        for (int i = 0; i < _listChildTrans.Count; i++)
        {
            (Transform place, Widget[] widgets, int[] depths) = _listChildTrans[i];
            int depth = (_listChildTrans.Count - Math.Abs(i - _centerIdx)) * _STEP_DEPTH;
            for (int w = 0; w < widgets.Length; w++) widgets[w].Depth = depth + depths[w];
            float scale = float.Lerp(1, _MIN_SCALE, Math.Min(1, Away(i, middle) / _SCREEN_POS_X_EDGE));
            place.LocalScale = new Vector3(scale, scale, 1);
        }
    }

    float Away(int item, float middle) => MathF.Abs(_listChildTrans[item].Place.LocalPosition.X - middle);
}
