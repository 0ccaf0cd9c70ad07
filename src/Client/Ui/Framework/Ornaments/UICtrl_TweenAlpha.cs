namespace Kazro.Client.Ui;

/// <summary>Fades every widget of its tree by itself; those with an opacity of their own can keep their part.</summary>
public sealed class UICtrl_TweenAlpha : Tween
{
    public float From, To = 1;
    /// <summary>Each widget's own opacity counts as its full one.</summary>
    public bool Relative;

    Widget[] _arrayWidgets = [];
    float[] _initAlphas = [];

    protected override void OnCreated()
    {
        _arrayWidgets = [.. Object.GetComponentsBelow<Sprite>(true), .. Object.GetComponentsBelow<TextureWidget>(true),
            .. Object.GetComponentsBelow<Label>(true)];
        _initAlphas = Array.ConvertAll(_arrayWidgets, static widget => widget.Alpha);
    }

    protected override void OnUpdate(float factor, bool isFinished)
    {
        float alpha = Math.Clamp(float.Lerp(From, To, factor), 0, 1);
        for (int i = 0; i < _arrayWidgets.Length; i++) _arrayWidgets[i].Alpha = Relative ? alpha * _initAlphas[i] : alpha;
    }
}
