namespace Kazro.Client.Tests.Ui;

/// <summary>The settings and the editor of the battle buttons, as the game's content has them.</summary>
public sealed class SettingScreenTests : IDisposable
{
    readonly ScreenStage _stage = new();

    public SettingScreenTests() => Singleton<GameSettingManager>.Get().Init();

    public void Dispose()
    {
        GLMisc.ClearCacheKeyMapData();
        _stage.Dispose();
    }

    T Open<T>(string name) where T : UIBase
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(name);
        _stage.Seconds(1);
        return UIMgr.GetUI<T>(name)!;
    }

    static bool IsAsked => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) != null;

    [Fact]
    public void A_page_with_unsaved_changes_is_not_left_without_a_question()
    {
        GameSettingManager store = Singleton<GameSettingManager>.Get();
        UI_Setting screen = Open<UI_Setting>(Name_UI.UI_Setting);
        UI_SettingPageSound sound = screen.GetComponentBelow<UI_SettingPageSound>()!;
        sound.uiSlider_Bgm.Value = 0.53f;
        Assert.Equal((0.53f, "53%"), (store.BGMVol, sound.uiLabel_BgmValue.Text));

        _stage.Click("ゲーム");
        _stage.Seconds(0.5);
        Assert.True(IsAsked);
        _stage.Click("保存しない");
        _stage.Seconds(0.5);
        Assert.Equal((1, false), (store.BGMVol, sound.Object.IsActiveInTree));

        screen.GetComponentBelow<UI_SettingPageGame>()!.uiSlider_CameraRotFactor.Value = 0.6f;
        Assert.True(UIMgr.CloseTopUI());  // the back key
        _stage.Seconds(0.5);
        UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)!.CB_OnButtonClick_yes();
        _stage.Seconds(1);
        Assert.Null(UIMgr.GetUI<UI_Setting>(Name_UI.UI_Setting));
        Assert.Equal(0.1f, Singleton<PlayerDataCacheManager>.Get().Load<GSET>().Single().control_camera_rot_factor, 0.001f);
    }

    [Fact]
    public void Leaving_with_a_tier_too_high_waits_for_the_second_question()
    {
        GameSettingManager store = Singleton<GameSettingManager>.Get();
        UI_Setting screen = Open<UI_Setting>(Name_UI.UI_Setting);
        _stage.Click("画質");
        _stage.Seconds(0.5);
        screen.GetComponentBelow<UI_SettingPageQuality>()!.CB_Onclick_4();
        Assert.True(store.CurrentGraphicLevel > store.RecommendGraphicLevel);
        screen.CB_close();
        _stage.Seconds(0.5);
        UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)!.CB_OnButtonClick_yes();
        _stage.Seconds(1);
        _stage.Click("変更する");
        _stage.Seconds(1);
        Assert.False(IsAsked);
        Assert.Null(UIMgr.GetUI<UI_Setting>(Name_UI.UI_Setting));
    }

    [Fact]
    public void Battle_buttons_are_moved_unless_they_overlap()
    {
        var editor = Open<UI_Character_skill_mapKey>(Name_UI.UI_Character_skill_mapKey);
        UIPos_DragListener[] keys = [.. editor.Object.GetComponentsBelow<UIPos_DragListener>()];
        Vector2 before = GLMisc.GetKeyMapPos((int)ControlButton.B);
        Vector2 b = PlaceOf(ControlButton.B);

        Drag(b, PlaceOf(ControlButton.A));
        editor.CB_set();
        Assert.Equal(before, GLMisc.GetKeyMapPos((int)ControlButton.B));
        _stage.Seconds(1);  // the message about it comes up

        Drag(PlaceOf(ControlButton.B), b - new Vector2(5000, 0));
        editor.CB_set();
        // It stops at the stick's part of the screen.
        Assert.Equal(-0.2f * 1920 + 5 + 75, GLMisc.GetKeyMapPos((int)ControlButton.B).X, 5f);
        Assert.True(UIMgr.CloseTopUI());
        _stage.Seconds(0.5);
        Assert.False(IsAsked);
        Assert.Null(UIMgr.GetUI<UIBase>(Name_UI.UI_Character_skill_mapKey));
        GLMisc.ClearCacheKeyMapData();
        Assert.NotEqual(before, GLMisc.GetKeyMapPos((int)ControlButton.B));

        Vector2 PlaceOf(ControlButton key)
        {
            Transform place = keys.Single(k => k.controlType == key).Transform;
            return Interface.PixelsOf(place, new Rect(0, 0, 0, 0)).Center;
        }

        void Drag(Vector2 from, Vector2 to)
        {
            Input.PostTouch(1, TouchPhase.Began, from);
            _stage.Frames();
            for (int i = 1; i <= 4; i++)
            {
                Input.PostTouch(1, TouchPhase.Moved, Vector2.Lerp(from, to, i / 4f));
                _stage.Frames();
            }
            Input.PostTouch(1, TouchPhase.Ended, to);
            _stage.Frames();
        }
    }
}
