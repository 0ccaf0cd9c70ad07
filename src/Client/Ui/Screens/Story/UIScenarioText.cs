namespace Kazro.Client.Ui;

/// <summary>Captions that come and go by themselves, from the moment at which their layout appears.</summary>
public sealed class UIScenarioText : Component
{
    const float _Y_TEXT_ORIGINAL = -336;
    const int Margin = 100;

    [Names("text")] public string[] ScenarioText = [];
    /// <summary>First and last second of each.</summary>
    public Vector2[] ScenarioTextShowTime = [];
    public Label uiLabel_text;

    double _scenarioBeginTime;

    protected override void OnCreated()
    {
        _scenarioBeginTime = Clock.GameTime;
        uiLabel_text.Overflow = Overflow.Shrink;
        uiLabel_text.Width = UIMgr.GetScreenSize(0).x - Margin;
        GLMisc.SetLocalY(uiLabel_text.Transform, _Y_TEXT_ORIGINAL);
    }

    protected override void Update()
    {
        if (ScenarioText.Length != ScenarioTextShowTime.Length) return;
        double passed = Clock.GameTime - _scenarioBeginTime;
        int now = Array.FindIndex(ScenarioTextShowTime, time => passed >= time.X && passed <= time.Y);
        uiLabel_text.Text = now < 0 ? "" : Localization.Get(ScenarioText[now]).Replace('^', '\n');
    }
}
