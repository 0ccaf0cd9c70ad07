namespace Kazro.Client.Ui;

/// <summary>Reveals an object by widening the view of its panel.</summary>
public sealed class UI_FadeOut : Component
{
    /// <summary>Only clipping does anything.</summary>
    public enum MotionMode { Clip, Postion }
    public enum FadeOutState { Open, MotionOpen, MotionClose, Close }

    public SceneObject uiObjRoot;
    public Panel uiObjMske;
    public MotionMode motionMode;
    /// <summary>Width and height of the view, at first and at last.</summary>
    public Vector2 maskForm, maskTo;
    public Vector3 PosForm, PosTo;
    /// <summary>Parts of the way a second.</summary>
    public float openSpeed = 1;
    [NotAuthored] public CallBack_UICmdEndCallBack? callBackOpen, callBaclClose;

    FadeOutState _State;
    float _TimeOpen;
    Vector4 _motionfrom, _motionto;

    protected override void OnStarted() => _State = uiObjRoot.Active ? FadeOutState.Open : FadeOutState.Close;

    public void Open()
    {
        uiObjRoot.Active = true;
        if (_State is FadeOutState.Open or FadeOutState.MotionOpen) return;
        _TimeOpen = 0;
        _motionfrom = new Vector4(0, 0, maskForm.X, maskForm.Y);
        _motionto = new Vector4(0, 0, maskTo.X, maskTo.Y);
        _State = FadeOutState.MotionOpen;
    }

    public void Clsoe()
    {
        if (uiObjRoot.Active && _State is not (FadeOutState.MotionClose or FadeOutState.Close)) _State = FadeOutState.MotionClose;
    }

    protected override void Update()
    {
        if (_State == FadeOutState.MotionClose)
        {
            uiObjRoot.Active = false;
            _State = FadeOutState.Close;
        }
        if (_State != FadeOutState.MotionOpen) return;
        _TimeOpen += Clock.UnscaledDelta * openSpeed;
        uiObjMske.ClipRegion = Vector4.Lerp(_motionfrom, _motionto, Math.Clamp(_TimeOpen, 0, 1));
        if (_TimeOpen < 1) return;
        _State = FadeOutState.Open;
        callBackOpen?.Invoke();
    }
}
