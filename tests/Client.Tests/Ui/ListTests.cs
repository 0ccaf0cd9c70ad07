namespace Kazro.Client.Tests.Ui;

sealed class NumberRow : UIComponentBase
{
    public int Number = -1, Resets;
    public override void Reset() { Number = -1; Resets++; }
}

sealed class NumberList : DynamicList<NumberRow, int>
{
    public int Columns = 1, Direction;
    public int Pitch => Direction == 0 ? 100 : -100;
    public IReadOnlyList<NumberRow> Rows => _listComponent;

    public void Refresh(int count)
    {
        uiPanel.ScrollTo(Vector2.Zero);
        ClearComponent();
        init([.. Enumerable.Range(0, count)]);
        for (int i = 0; i < Math.Min(count, 10 * Columns); i++)
        {
            NumberRow row = GLMisc.GetUIComponent<NumberRow>("Row", uiTrans_addTo)!;
            row.Transform.LocalPosition = PlaceOf(i);
            callback_refreshItem(row, i, i);
            _listComponent.Add(row);
        }
    }

    public Vector3 PlaceOf(int index)
    {
        int line = index / Columns * 100, column = index % Columns * 100;
        return Direction == 0 ? new Vector3(column, -line, 0) : new Vector3(line, column, 0);
    }

    public override void init(List<int> listData)
    {
        _NUMBER_PER_LINE = Columns;
        _MAX_ITEM_SHOW_LINE = 10;
        _REFRESH_THRESHOLD = Pitch;
        _FIX_OFFSET = Pitch;
        _DRAG_DIRECTION = Direction;
        _SHOW_SIZE = 4.3f;
        base.init(listData);
    }

    protected override void initItemListData(List<int> listData) => _listItemData.AddRange(listData);
    protected override void callback_refreshItem(NumberRow in_component, int in_data, int in_index) =>
        in_component.Number = in_data;
    protected override int findIndex(int in_uniId) => _listItemData.IndexOf(in_uniId);
}

public sealed class ListTests : IDisposable
{
    readonly ScreenStage _stage = new();

    public void Dispose() => _stage.Dispose();

    NumberList Make(int columns, int direction)
    {
        SceneObject template = SceneObject.Detached("Row");
        template.AddComponent<Widget>().Size = new Vector2(100, 100);
        template.AddComponent<NumberRow>();
        _stage.Add("Row", template);

        SceneObject view = new("List", SceneSingleton<UIMgr>.Get()!.Transform);
        NumberList list = view.AddComponent<NumberList>();
        list.uiScrollView = view.AddComponent<ScrollView>();
        list.uiScrollView.Axis = direction == 0 ? ScrollAxis.Vertical : ScrollAxis.Horizontal;
        list.uiPanel = view.GetComponent<Panel>()!;
        list.uiPanel.ClipRegion = direction == 0 ? new Vector4(0, -165, 300, 430) : new Vector4(165, 0, 430, 300);
        list.uiTrans_addTo = new SceneObject("Rows", view.Transform).Transform;
        list.Columns = columns;
        list.Direction = direction;
        return list;
    }

    /// <summary>Every line that the view shows has its rows, at their places and with their data.</summary>
    static void CheckView(NumberList list, int count, float scrolled)
    {
        for (int index = 0; index < count; index++)
        {
            float from = index / list.Columns * 100 - scrolled;
            if (from < -50 || from > 380) continue;
            NumberRow row = Assert.Single(list.Rows, row => row.Object.Active && row.Number == index);
            Assert.Equal(list.PlaceOf(index), row.Transform.LocalPosition);
        }
    }

    [Theory, InlineData(1, 0), InlineData(3, 0), InlineData(1, 1)]
    public void No_row_is_missing_at_any_speed(int columns, int direction)
    {
        NumberList list = Make(columns, direction);
        list.Refresh(200);
        int end = (200 + columns - 1) / columns * 100 - 430;
        foreach (float place in (float[])[0, 99, 228, 1500, end, 0, end, end - 120, end + 60, -80, 3000, 2950, 10, end, 0])
        {
            list.uiPanel.ScrollTo(direction == 0 ? new Vector2(0, place) : new Vector2(-place, 0));
            _stage.Frames();
            CheckView(list, 200, place);
        }
        Assert.Equal(10 * columns, list.Rows.Count);
    }

    [Fact]
    public void Entries_are_found_and_taken_out()
    {
        NumberList list = Make(1, 0);
        list.Refresh(50);
        list.CenterAtStep(999);
        list.CenterAtStep(20);
        _stage.Frames();
        Assert.Equal(2000, list.uiScrollView.Position.Y);
        CheckView(list, 50, 2000);

        list.removeItem((entry, value) => entry == value, 21, null);
        _stage.Frames();
        Assert.DoesNotContain(list.Rows, row => row.Number == 21);
        Assert.Contains(list.Rows, row => row.Number == 22 && row.Transform.LocalPosition.Y == -2100);

        list.Refresh(50);
        list.CenterAtStep(49);
        Assert.Equal(4570, list.uiScrollView.Position.Y, 1);
        list.uiScrollView.Constrain();
        Assert.Equal(4570, list.uiScrollView.Position.Y, 1);

        list.Refresh(3);
        list.CenterAtStep(2);
        Assert.Equal(0, list.uiScrollView.Position.Y);

        // Emptied, it has nothing to scroll to.
        list.Refresh(1);
        list.removeItem((entry, value) => entry == value, 0, null);
        _stage.Frames();
        list.uiScrollView.MoveBy(new Vector2(0, -100));
        list.uiScrollView.Constrain();
        Assert.Equal(0, list.uiScrollView.Position.Y);
    }

    [Fact, Logs("missing row Nothing")]
    public void Rows_go_back_and_come_again()
    {
        UIComponentPoolMgr pools = SceneSingleton<UIComponentPoolMgr>.Get()!;
        SceneObject template = SceneObject.Detached("Row");
        template.AddComponent<NumberRow>();
        _stage.Add(Name_UIComponent.UIComponent_item, template);
        _stage.Add("Loose", template);
        Transform parent = new SceneObject("Parent", pools.Transform) { Layer = 10 }.Transform;

        // Made before its pool: it ends when it is handed back.
        NumberRow early = GLMisc.GetUIComponent<NumberRow>(Name_UIComponent.UIComponent_item, parent)!;
        pools.Init();
        pools.Init();
        _stage.Frames(20);
        GLMisc.ReleaseUIComponent(early);
        Assert.False(early.IsAlive());

        int parked = pools.SpawnPool!.Children.Count, resets;
        NumberRow row = GLMisc.GetUIComponent<NumberRow>(Name_UIComponent.UIComponent_item, parent)!;
        resets = row.Resets;
        GLMisc.ReleaseUIComponent(row);
        GLMisc.ReleaseUIComponent(row);
        Assert.Equal(parked, pools.SpawnPool.Children.Count);
        Assert.Same(row, GLMisc.GetUIComponent<NumberRow>(Name_UIComponent.UIComponent_item, parent));
        Assert.Equal((resets + 1, 10, true), (row.Resets, row.Object.Layer, row.Object.IsActiveInTree));

        NumberRow loose = GLMisc.GetUIComponent<NumberRow>("Loose", parent)!;
        GLMisc.ReleaseUIComponent(loose);
        Assert.False(loose.IsAlive());
        Assert.Null(GLMisc.GetUIComponent<NumberRow>("Nothing", parent));
    }
}
