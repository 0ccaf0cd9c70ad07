namespace Kazro.Client.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    readonly ScreenStage _stage = new();

    public void Dispose() => _stage.Dispose();

    static Transform Root => SceneSingleton<UIMgr>.Get()!.Transform;

    [Theory]
    [InlineData(2, Pivot.TopLeft, 4, 60, -150)]
    [InlineData(0, Pivot.TopLeft, 4, 540, -30)]
    [InlineData(2, Pivot.Center, 0, -50, 25)]
    [InlineData(0, Pivot.Bottom, 0, -215, 25)]
    public void A_table_places_its_children_and_lies_on_its_pivot(int columns, Pivot pivot, int child, float x, float y)
    {
        SceneObject o = new("Table", Root);
        for (int i = 0; i < 5; i++)
        {
            UILayoutElement element = new SceneObject($"{i}", o.Transform).AddComponent<UILayoutElement>();
            (element.ElementWidth, element.ElementHeight) = (100, 50);
        }
        UILayoutTable table = o.AddComponent<UILayoutTable>();
        table.columns = columns;
        table.pivot = pivot;
        table.padding = new Vector2(10, 5);
        _stage.Frames();
        Assert.Equal(new Vector3(x, y, 0), o.Transform.Children[child].LocalPosition);
        Assert.False(table.IsOn);
    }

    [Fact]
    public void A_toggle_turns_its_group_off_even_when_that_hides_others()
    {
        UIToggleCustom[] toggles =
            [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Toggle", Root).AddComponent<UIToggleCustom>())];
        List<(int, bool)> told = [];
        for (int i = 0; i < 3; i++)
        {
            int at = i;
            toggles[i].group = 7;
            toggles[i].startsActive = i == 2;
            toggles[i].onChange.Add(on => told.Add((at, on)));
        }
        _stage.Frames();
        told.Clear();
        toggles[2].onChange.Add(on => toggles[0].Object.Active = on);
        toggles[1].value = true;
        Assert.Equal([(2, false), (1, true)], told);
        toggles[1].value = false;
        Assert.Same(toggles[1], UIToggleCustom.GetActiveToggle(7));
        toggles[2].validator = _ => false;
        toggles[2].value = true;
        Assert.False(toggles[2].value);
    }

    [Theory]
    [InlineData(0.8f, 80, 30, 30)]
    [InlineData(0.5f, 50, 30, 20)]
    [InlineData(0.2f, 20, 20, 0)]
    [InlineData(0, 100, 30, 30)]
    public void A_short_bar_keeps_its_left_end(float phase, float width, float left, float right)
    {
        SceneObject o = new("Bar", Root);
        Sprite sprite = o.AddComponent<Sprite>();
        sprite.Pivot = Pivot.Left;
        sprite.Size = new Vector2(100, 20);
        sprite.Border = new Vector4(30, 4, 30, 4);
        SliceSpriteSlider bar = o.AddComponent<SliceSpriteSlider>();
        typeof(SliceSpriteSlider).GetField("_oriLeftBorder", Hidden)!.SetValue(bar, 30f);
        typeof(SliceSpriteSlider).GetField("_oriRightBorder", Hidden)!.SetValue(bar, 30f);
        typeof(SliceSpriteSlider).GetField("_oriLength", Hidden)!.SetValue(bar, 100);
        bar.SetPhase(phase);
        Assert.Equal((phase > 0, width, new Vector4(left, 4, right, 4)), (o.Active, sprite.Width, sprite.Border));
    }

    const System.Reflection.BindingFlags Hidden =
        System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance;

    [Fact]
    public void A_number_counts_once_its_label_is_fully_shown()
    {
        Label label = new SceneObject("Label", Root).AddComponent<Label>();
        label.Alpha = 0.5f;
        label.Object.AddComponent<IncreaseNumber>().SetNumber(label, "+{0}", 0, 1000, null, 0);
        _stage.Seconds(1);
        Assert.Equal("+0", label.Text);
        label.Alpha = 1;
        _stage.Seconds(0.25);
        Assert.InRange(int.Parse(label.Text), 400, 600);
        _stage.Seconds(0.3);
        Assert.Equal("+1,000", label.Text);
    }

    [Fact]
    public void What_code_asks_for_by_name_is_there()
    {
        Assert.All(Enumerable.Range(0, 140), static number => Assert.NotNull(Atlas.Find($"[emo{number}]")));
        foreach (string rarity in new[] { "gray", "green", "blue", "Purple", "yellow" })
            Assert.NotNull(Assets.Load<SceneObject>("Prefab/Effect/UI/eff_UI_daoju_" + rarity));
        Assert.Equal(("切页按钮", "特殊活动左侧页签", null),
            (GLMisc.GetTabSprite(0)?.Name, GLMisc.GetTabSprite(1)?.Name, GLMisc.GetTabSprite(2)));
    }

    [Fact]
    public void An_effect_of_a_screen_can_be_taken_out_of_sight()
    {
        new SceneObject("Effects").AddComponent<EffectMgr>();
        Transform place = new SceneObject("place").Transform;
        CommonEffect effect = GLMisc.PlayUIEffect("eff_UI_nengliang", place, false)!;
        int layer = effect.Body.Object.Layer;
        GLMisc.ShowEffect(effect, false);
        Assert.Equal(Layers.Hidden, effect.Body.Object.Layer);
        GLMisc.ShowEffect(effect, true);
        Assert.Equal(layer, effect.Body.Object.Layer);
        GLMisc.ClearUiEffect(place);
        _stage.Frames(2);
        Assert.True(effect == null || !effect.Object.IsActiveInTree);
    }

    [Fact]
    public void An_effect_in_a_list_is_cut_off_with_it_from_its_beginning()
    {
        new SceneObject("Effects").AddComponent<EffectMgr>();
        Panel list = new SceneObject("list", Root).AddComponent<Panel>();
        list.Clips = true;
        list.ClipRegion = new Vector4(0, 0, 200, 100);
        list.Object.AddComponent<ParticleClipper>();
        _stage.Frames(2);
        CommonEffect effect = GLMisc.PlayUIEffect("eff_UI_nengliang", list.Transform, false)!;
        List<Renderer> parts = effect.Object.GetComponentsBelow<Renderer>();
        Assert.NotEmpty(parts);
        Assert.All(parts, static part => Assert.True(part.Materials[0].HasKeyword("AREA_ON")));
    }
}
