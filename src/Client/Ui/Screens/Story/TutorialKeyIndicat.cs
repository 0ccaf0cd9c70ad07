namespace Kazro.Client.Ui;

/// <summary>A row of keys to press: dots to tap, bars to hold.</summary>
public sealed class TutorialKeyIndicat : Component
{
    enum enumDotType { Dot = 1, Bar }

    const int _MAX_EACH_TYPE = 4;
    const float _INTERVAL_INDICATE = 50;

    public SceneObject[] uiArrObj_dot = [], uiArrObj_barBg = [], uiArrObj_barDot = [];
    public Sprite[] uiArrSprite_dot = [], uiArrSprite_bar = [], uiArrSprite_barDot = [];
    /// <summary>Marks the key that comes now.</summary>
    public Transform uiTrans_nowNotify;
    public Transform uiTrans_content;

    readonly List<enumDotType> _listIndicate = [];
    enumDotType _nowType;
    Sprite? _bar;
    SceneObject? _barDot;
    float _barFillTime, _barStartX, _pressTime;

    public bool IsFinish { get; private set; }

    static float Now => (float)Clock.RealTime;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_Input__KeyPress>(callBack_keyPress);
        Signals.Subscribe<Signal_Input__KeyRelease>(callBack_keyRelease);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_Input__KeyPress>(callBack_keyPress);
        Signals.Unsubscribe<Signal_Input__KeyRelease>(callBack_keyRelease);
    }

    /// <param name="btn_list">Kind and skill of each key.</param>
    /// <param name="btn_current">The one that comes now, from 1.</param>
    /// <param name="btn_press_time">Milliseconds; whole seconds count, at least one.</param>
    public void Init(List<VecInt2> btn_list, int btn_current, int btn_press_time)
    {
        _listIndicate.Clear();
        IsFinish = false;
        _bar = null;
        _barDot = null;
        _barStartX = 0;
        _pressTime = 0;
        _nowType = enumDotType.Dot;
        int dots = 0, bars = 0;
        foreach (VecInt2 key in btn_list)
        {
            if (key.x == (int)enumDotType.Dot) SetIcon(uiArrSprite_dot, dots++, key.y);
            else if (key.x == (int)enumDotType.Bar) SetIcon(uiArrSprite_barDot, bars++, key.y);
            else continue;
            _listIndicate.Add((enumDotType)key.x);
        }
        if (_listIndicate.Count == 0)
        {
            IsFinish = true;
            return;
        }
        _barFillTime = Math.Max(1, btn_press_time / 1000);
        LayOut(Math.Clamp(btn_current - 1, 0, _listIndicate.Count - 1));
        Vector3 center = WidgetBounds.Of(uiTrans_content).Center;
        uiTrans_content.Position = new Vector3(uiTrans_content.Position.X - center.X, Transform.Position.Y, Transform.Position.Z);
    }

    static void SetIcon(Sprite[] icons, int index, int skill)
    {
        if (index < icons.Length && Singleton<DataHub>.Get().GetData<GameData_Skill>(skill) is { } row)
            icons[index].SpriteName = "AtlasSkill/" + row.icon;
    }

    void LayOut(int current)
    {
        int dots = 0, bars = 0;
        float x = 0;
        for (int i = 0; i < Math.Min(_MAX_EACH_TYPE, _listIndicate.Count); i++)
        {
            bool isBar = _listIndicate[i] == enumDotType.Bar;
            int index = isBar ? bars++ : dots++;
            SceneObject dot = isBar ? uiArrObj_barDot[index] : uiArrObj_dot[index];
            Place(dot, x);
            if (isBar)
            {
                Place(uiArrObj_barBg[index], x);
                uiArrSprite_bar[index].FillAmount = 1;
            }
            if (i == current)
            {
                _nowType = _listIndicate[i];
                (_bar, _barDot, _barStartX) = isBar ? (uiArrSprite_bar[index], dot, x) : (null, null, 0);
                GLMisc.SetLocalX(uiTrans_nowNotify, x);
            }
            x += (isBar ? uiArrSprite_bar[0].Width : uiArrSprite_dot[0].Width) + _INTERVAL_INDICATE;
        }
        for (int i = dots; i < _MAX_EACH_TYPE; i++) uiArrObj_dot[i].Active = false;
        for (int i = bars; i < _MAX_EACH_TYPE; i++) uiArrObj_barBg[i].Active = uiArrObj_barDot[i].Active = false;
    }

    static void Place(SceneObject o, float x)
    {
        o.Active = true;
        GLMisc.SetLocalX(o.Transform, x);
    }

    void callBack_keyPress(int index, string key)
    {
        if (IsFinish || _listIndicate.Count == 0) return;
        if (_nowType == enumDotType.Dot) IsFinish = true;
        else _pressTime = Now;
    }

    void callBack_keyRelease(int index, string key)
    {
        if (!IsFinish) _pressTime = 0;
    }

    protected override void Update()
    {
        if (IsFinish || _bar is null || _barDot is null) return;
        float part = _pressTime == 0 ? 0 : Math.Clamp((Now - _pressTime) / _barFillTime, 0, 1);
        float x = float.Lerp(_barStartX, _barStartX + uiArrSprite_bar[0].Width - uiArrSprite_barDot[0].Width, part);
        GLMisc.SetLocalX(_barDot.Transform, x);
        GLMisc.SetLocalX(uiTrans_nowNotify, x);
        _bar.FillAmount = 1 - part;
        IsFinish = part >= 1;
    }
}
