using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>Lets a plain number on a label count to its new value.</summary>
public sealed class RollingNumber : Component
{
    const float Seconds = 0.6f, Swell = 0.18f;

    Label _label = null!;
    int _from, _to;
    double _begin;

    /// <summary>Shows a number at once, or counts to it from the one that the label shows.</summary>
    public static void Show(Label label, int number, bool counts)
    {
        int from = counts && int.TryParse(label.Text, CultureInfo.InvariantCulture, out int shown) ? shown : number;
        RollingNumber rolling = GLMisc.SafeAddComponent<RollingNumber>(label.Object);
        if (counts && rolling._label == label && rolling._to == number) return;
        rolling._label = label;
        rolling._from = from;
        rolling._to = number;
        rolling._begin = Clock.RealTime;
        rolling.ShowAt(from == number ? 1 : 0);
    }

    protected override void Update() => ShowAt(Math.Min(1, (float)(Clock.RealTime - _begin) / Seconds));

    void ShowAt(float phase)
    {
        _label.Text = $"{(int)Math.Round(double.Lerp(_from, _to, Ease.Out.At(phase)))}";
        Transform.LocalScale = new Vector3(phase < 1 ? 1 + Swell * MathF.Sin(phase * MathF.PI) : 1);
        IsOn = phase < 1;
    }
}
