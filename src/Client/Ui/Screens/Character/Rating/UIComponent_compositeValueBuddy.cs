namespace Kazro.Client.Ui;

/// <summary>A buddy with its rating, marked while it counts for the player's.</summary>
public sealed class UIComponent_compositeValueBuddy : TappedRow
{
    public Sprite uiSprite_portrait, uiSprite_awake;
    public Label uiLabel_value;
    public SceneObject uiObj_choosed, uiObj_unchoosed, uiObj_highlight, uiObj_resonance;

    Buddy? _myBuddy;

    public int MyBuddyId => _myBuddy?.ID ?? -1;

    public override void Reset()
    {
        base.Reset();
        _myBuddy = null;
        uiObj_resonance.Active = false;
        SetChoose(false);
    }

    public void Init(Buddy? in_buddy, CompositeValueSystem? system)
    {
        if (in_buddy?.BindChar.OrNull() is not { } character) return;
        _myBuddy = in_buddy;
        uiSprite_portrait.Source =
            UIAtlasMgr.Portrait.GetSprite(GLMisc.GetLiPortraitBySkin(character) + GlobalConfig.PORTRAIT_SUFFIX__RECT);
        uiSprite_awake.Source = UIComponent_buddy.AwakenSprite(in_buddy.Awaken);
        uiLabel_value.Text = $"{CompositeValueCalculator.GetCompositeValue(in_buddy, 0)}";
        uiObj_resonance.Active = system?.IsBuddyInPosition(in_buddy.ID) == true;
    }

    public void SetChoose(bool in_choose)
    {
        uiObj_choosed.Active = uiObj_highlight.Active = in_choose;
        uiObj_unchoosed.Active = !in_choose;
    }

    public override void CB_Click() => UI_Character_compositeValuePosition.Opened?.CallBack_chooseBuddy(_myBuddy);
}
