namespace Kazro.Client.Ui;

// Layers, places on the screen, and fades of the whole picture.
public sealed partial class UIMgr
{
    /// <summary>The interface's scale on a screen of the size it is designed for.</summary>
    const float ReferenceScale = 1 / 540f;
    /// <summary>After a load the city fades in, and nobody moves yet.</summary>
    const float CityFadeSeconds = 1.3f;

    bool _isTravelling;

    /// <summary>The interface root's scale, for what follows it from outside.</summary>
    public static Vector3 UiScaleRatio { get; set; } = new(ReferenceScale);

    /// <summary>How much larger the interface is drawn than on a screen of the size it is designed for.</summary>
    public static float GetUiScaleChange() => Me is { } me ? me.Transform.LocalScale.X / ReferenceScale : 1;

    Transform GetUIAddTo(int in_layer) => Layers.NameOf(in_layer) switch
    {
        NAME_UI_LAYER_BACK => uiTrans_Back,
        NAME_UI_LAYER_FRONT => uiTrans_Front,
        NAME_UI_LAYER_FRONTMOST => uiTrans_Frontmost,
        _ => uiTrans_Middle,
    } ?? Transform;

    /// <summary>The camera of the screen's layer; the middle one for none.</summary>
    public static Camera? GetUICamera(UIBase? in_ui) =>
        GetUICamera(in_ui == null ? NAME_UI_LAYER_MIDDLE : Layers.NameOf(in_ui.Object.Layer));

    public static Camera? GetUICamera(string in_layer) => SceneSingleton<GUIRoot>.Get() is not { } root
        ? null
        : in_layer switch
        {
            NAME_UI_LAYER_BACK => root.BackUICamera,
            NAME_UI_LAYER_FRONT => root.FrontUICamera,
            NAME_UI_LAYER_FRONTMOST => root.FrontmostUICamera,
            _ => root.MiddleUICamera,
        };

    /// <summary>A place of the screen in the interface's world.</summary>
    public static Vector3 GetUIAnchorPosition(UIAnchorPosition in_anchor) => (Me is not { } me ? null : in_anchor switch
    {
        UIAnchorPosition.TopLeft => me.uiTrans_AnchorTL,
        UIAnchorPosition.TopCenter => me.uiTrans_AnchorTC,
        UIAnchorPosition.TopRight => me.uiTrans_AnchorTR,
        UIAnchorPosition.MiddleLeft => me.uiTrans_AnchorML,
        UIAnchorPosition.MiddleRight => me.uiTrans_AnchorMR,
        UIAnchorPosition.BottomLeft => me.uiTrans_AnchorBL,
        UIAnchorPosition.BottomCenter => me.uiTrans_AnchorBC,
        UIAnchorPosition.BottomRight => me.uiTrans_AnchorBR,
        _ => me.uiTrans_AnchorMC,
    })?.Position ?? Vector3.Zero;

    /// <summary>The screen's size in interface units.</summary>
    public static VecInt2 GetScreenSize(int in_extend)
    {
        Vector3 corner = Me?.uiTrans_AnchorTR?.LocalPosition ?? Vector3.Zero;
        return new VecInt2((int)MathF.Round(corner.X * 2) + in_extend, (int)MathF.Round(corner.Y * 2) + in_extend);
    }

    /// <summary>Turns positions in the world's picture into positions on the screen.</summary>
    public static float Get3dMainCamToScreenPosScale()
    {
        float picture = Singleton<GameSettingManager>.Get().HeightMainRT, screen = GameLoop.Platform.ScreenSize.Y;
        return picture < 1 || screen < 1 ? 1 : picture / screen;
    }

    /// <summary>How far a thing at an edge must move to keep clear of notches and round corners.</summary>
    public static Vector3 GetUISafeAreaOffset(UISafeAreaAlign in_align)
    {
        getSafeAreaOffset(out int top, out int bottom, out int left, out int right);
        return GetUiScaleChange() * in_align switch
        {
            UISafeAreaAlign.Top => new Vector3(0, top, 0),
            UISafeAreaAlign.Bottom => new Vector3(0, bottom, 0),
            UISafeAreaAlign.Left => new Vector3(left, 0, 0),
            _ => new Vector3(right, 0, 0),
        };
    }

    /// <summary>In pixels: what the table says of this device, else what the device says itself.</summary>
    public static void getSafeAreaOffset(out int top, out int bottom, out int left, out int right)
    {
        Vector2 screen = GameLoop.Platform.ScreenSize;
        Singleton<DataHub>.Get().GetDataList(out List<GameData_PhoneScreenSpec> phones);
        if (phones.Find(row => row.phoneName == GameLoop.Platform.Device.Model) is { } phone
            && phone.screenWidth == (int)screen.X)
        {
            top = -Math.Abs(phone.topOffset);
            bottom = Math.Abs(phone.bottomOffset);
            left = Math.Abs(phone.leftOffset);
            right = -Math.Abs(phone.rightOffset);
            return;
        }
        Rect safe = GameLoop.Platform.SafeArea;
        top = -Math.Max(0, (int)(screen.Y - safe.Height - safe.Y));
        bottom = Math.Max(0, (int)safe.Y);
        left = Math.Max(0, (int)safe.X);
        right = -Math.Max(0, (int)(screen.X - safe.Width - safe.X));
    }

    void callBack_orientationChange(DeviceOrientation orientation)
    {
        foreach (UIBase screen in _dictUIs.Values)
            if (screen.IsVisible)
                foreach (SafeAreaAlign align in screen.Object.GetComponentsBelow<SafeAreaAlign>(true)) align.SetSafeAreaAlign();
    }

    /// <summary>Fades to black, and leaves it so.</summary>
    public static void ShowFadeOut(float time, Action? finishAction) => Fade(time, 1, 0, finishAction);

    /// <summary>Fades in from black.</summary>
    public static void ShowFadeIn(float time, Action? finishAction) => Fade(time, 0, 1, finishAction);

    /// <summary>Black at once; <paramref name="finishAction"/> runs after some seconds.</summary>
    public static void ShowDark(float time, Action? finishAction)
    {
        if (BeginFade() is { } fade) fade.Color = Color.Black;
        GameTimer.Create(time, null, finishAction);
    }

    // The newest fade owns the picture; one that it has overtaken only keeps its promise to whoever waits for it.
    static int _fade;

    static ColorFilter? BeginFade()
    {
        _fade++;
        ColorFilter? filter = null;
        GLMisc.AddImageEffect<ColorFilter>(SceneSingleton<GUIRoot>.Get()?.FrontmostUICamera, added => filter = added);
        return filter;
    }

    static void Fade(float time, float from, float to, Action? finish)
    {
        if (BeginFade() is not { } filter)
        {
            finish?.Invoke();
            return;
        }
        int fade = _fade;
        Show(from);
        SmoothUpdator.Create(from, to, time, Show, () =>
        {
            finish?.Invoke();
            if (to == 1 && fade == _fade) GLMisc.RemoveImageEffect<ColorFilter>(filter.GetComponent<Camera>());
        }, false);

        void Show(float light)
        {
            if (fade == _fade && filter != null) filter.Color = new Color(light, light, light);
        }
    }

    /// <summary>The city has just been loaded and fades in, or it fades out for a journey.</summary>
    public static bool IsInCityFade() => GLMisc.InCity() && (Clock.SinceLoad < CityFadeSeconds || Me is { _isTravelling: true });

    /// <summary>Who is about to be elsewhere must not begin a talk here: neither keys nor touches count meanwhile.</summary>
    internal static void SetTravelling(bool isTravelling)
    {
        if (Me is not { } me) return;
        me._isTravelling = isTravelling;
        me.SetProhibit(isTravelling ? +1 : -1);
    }
}
