namespace Kazro.Client.Ui;

/// <summary>Buddies side by side along the bottom of the screen.</summary>
public abstract class BuddyStrip<TRow>() : RowList<TRow>(int.MaxValue, _BUDDY_SLOT_OFFSET_X, 0) where TRow : UIComponentBase
{
    protected const int _BUDDY_SLOT_OFFSET_X = 268;
    const int _BUDDY_SLOT_START_X = 40, _PANEL_INCRE_BYSCREEN = -174, _ADDTO_OFFSET_X = 115;
    const float SlideWay = 150, SlideDelay = 0.05f;

    protected override void OnCreated() => Fit(WidthOfScreen);

    protected override void LateUpdate()
    {
        if (uiScrollView.Size.X != WidthOfScreen)
        {
            Fit(WidthOfScreen);
            uiScrollView.Constrain();
        }
        base.LateUpdate();
    }

    static float WidthOfScreen => UIMgr.GetScreenSize(4).x + _PANEL_INCRE_BYSCREEN;

    void Fit(float width)
    {
        uiScrollView.Size = uiScrollView.Size with { X = width };
        uiScrollView.Panel.ClipRegion = new Vector4(0, 0, uiScrollView.Size.X, uiScrollView.Size.Y);
        GLMisc.SetLocalX(uiTrans_addTo, _ADDTO_OFFSET_X + _BUDDY_SLOT_START_X - uiScrollView.Size.X / 2);
    }

    /// <summary>The rows slide in, one after the other.</summary>
    public void AnimateUI()
    {
        for (int i = 0; i < _listComponent.Count; i++)
        {
            SceneObject content = _listComponent[i].Transform.Find("Content")!.Object;
            TweenPosition slide = content.GetComponent<TweenPosition>()!;
            slide.From = slide.To - new Vector3(SlideWay, 0, 0);
            foreach (Tween tween in (ReadOnlySpan<Tween>)[slide, content.GetComponent<TweenAlpha>()!])
            {
                tween.Delay = i * SlideDelay;
                tween.PlayForward();
                tween.ResetToBeginning();
            }
        }
    }
}
