namespace Kazro.Client.Ui;

/// <summary>Turns an object by drags.</summary>
public sealed class UIModelDragRotate : Component, IDragHandler
{
    [Optional] public Transform? uiTrans_dragRoot;

    public void OnDrag(Vector2 delta) { if (uiTrans_dragRoot != null) UIModelTouchControl.Turn(uiTrans_dragRoot!, delta.X); }
    public void ResetRotate() { if (uiTrans_dragRoot != null) uiTrans_dragRoot!.LocalRotation = Quaternion.Identity; }
}
