namespace Kazro.Client.Ui;

/// <summary>Fills all sprites of its tree together.</summary>
public sealed class UICtrl_Tween2DSpriteFill : Tween
{
    public float From, To = 1;

    Sprite[] _array2DSprite = [];

    protected override void OnCreated() => _array2DSprite = [.. Object.GetComponentsBelow<Sprite>(true)];

    protected override void OnUpdate(float factor, bool isFinished)
    {
        foreach (Sprite sprite in _array2DSprite) sprite.FillAmount = float.Lerp(From, To, factor);
    }
}
