using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>Lets a text appear paragraph by paragraph. The last one begins with a dash and says whose words these are.</summary>
public sealed class UI_ShowWord : Component
{
    const float _TEXTEND_INCRE_Y = -17, _PARAGRAPH_SPACE = -3, _TEXT_FADE_SPEED = 0.46f;
    const float FirstPause = 0.5f, Pause = 3, Shown = 0.96f;
    const string _PARAGRAPH_HEAD_SPACE = "　";

    public Label uiLabel_word, uiLabel_wordEnd;

    string[] _textList = [];
    Label? _fadeLabel;

    protected override void OnStarted()
    {
        uiLabel_word.Text = uiLabel_wordEnd.Text = "";
        _textList = Localization.Get("Code_UI_ShowWord").Split('^');
        BeginTask(Reveal());
    }

    IEnumerator Reveal()
    {
        yield return Wait.Seconds(FirstPause);
        Label label = uiLabel_word;
        for (int i = 0; i < _textList.Length; i++)
        {
            if (_textList[i].Length == 0) continue;
            if (_textList[i].StartsWith('—') && _fadeLabel is { } above)
            {
                label = uiLabel_wordEnd;
                label.Text = "";
                PlaceBelow(label, above, _TEXTEND_INCRE_Y);
            }
            label.Text = _PARAGRAPH_HEAD_SPACE + _textList[i];
            label.Alpha = 0;
            _fadeLabel = label;
            if (i < _textList.Length - 2)
            {
                Label next = Objects.Copy(label, label.Transform.Parent);
                next.Text = "";
                next.Alpha = 0;
                PlaceBelow(next, label, _PARAGRAPH_SPACE);
                label = next;
            }
            yield return Wait.Seconds(Pause);
        }
    }

    static void PlaceBelow(Label label, Label above, float space) =>
        label.Transform.LocalPosition =
            label.Transform.LocalPosition with { Y = above.Transform.LocalPosition.Y - above.Height + space };

    protected override void LateUpdate()
    {
        if (_fadeLabel is { Alpha: < Shown } label) label.Alpha += (1 - label.Alpha) * _TEXT_FADE_SPEED * Clock.Delta;
    }
}
