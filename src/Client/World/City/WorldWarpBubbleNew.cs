namespace Kazro.Client.World;

/// <summary>The label over a warp point that unfolds when the player's character comes near.</summary>
public sealed class WorldWarpBubbleNew : Component
{
    const float UnfoldTime = 0.2f;
    const int Unknown = -1, Far = 0, Near = 1;

    public SceneObject uiObj_root = null!;
    public SceneObject uiObj_tween = null!;
    public Label uiLabel_text = null!;
    public UICtrl_TweenController[] uiArrTween = [];
    public float SwitchDistance = 3;
    public int WorldId;

    bool _hasName;
    int _lastExpandStatus = Unknown;

    protected override void OnCreated()
    {
        string? name = WorldWarpBubble.GoTo(WorldId);
        _hasName = name is not null;
        uiLabel_text.Text = name ?? "";
        uiObj_tween.Active = _hasName;
        Refresh();
        (uiObj_root.GetComponent<BillBoardFace>() ?? uiObj_root.AddComponent<BillBoardFace>()).OnlyChangeY = true;
    }

    protected override void Update() => Refresh();

    void Refresh()
    {
        if (!_hasName || WorldWarpBubble.IsNear(Transform, SwitchDistance) is not { } near) return;
        int status = near ? Near : Far;
        if (status == _lastExpandStatus) return;
        _lastExpandStatus = status;
        foreach (UICtrl_TweenController tween in uiArrTween)
        {
            tween.duration = UnfoldTime;
            if (near) tween.PlayForward();
            else tween.PlayReverse();
            tween.ResetToBeginning();
        }
    }
}
