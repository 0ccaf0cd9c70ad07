namespace Kazro.Client.Ui;

/// <summary>A buddy's head, level and bar of experience, which runs up by what it has just gained.</summary>
public sealed class UI_LevelResult_HeadSlot : Component
{
    public Sprite uiSprite_head;
    public SliceSpriteSlider uiSlider_exp;
    public Label uiLabel_level, uiLabel_exp;

    int _buddyId, _expNow, _expAdd;

    /// <summary>One slot for each buddy; the others are hidden.</summary>
    public static void ShowAll(UI_LevelResult_HeadSlot[] slots, IReadOnlyList<Buddy> buddies, int expAdd)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].Object.Active = i < buddies.Count;
            if (i < buddies.Count) slots[i].Init(buddies[i], expAdd);
        }
        if (expAdd > 0 && buddies.Count > 0) UISound.Play("saodang/Play_jingyan_ui");
    }

    /// <param name="in_expAdd">The buddy has got it already.</param>
    public void Init(Buddy? in_buddy, int in_expAdd)
    {
        if (in_buddy is null || in_buddy.BindChar == null) return;
        uiSprite_head.Source = LevelLooks.Head(in_buddy);
        _buddyId = in_buddy.ID;
        _expNow = in_buddy.Exp - in_expAdd;
        _expAdd = in_expAdd;
        uiLabel_exp.Text = uiLabel_level.Text = "";
        bool isFull = in_buddy.Level >= GLMisc.GetBuddyMaxLevel(in_buddy, in_buddy.Awaken);
        if (in_expAdd > 0 && !isFull)
        {
            GLMisc.SafeAddComponent<IncreaseNumber>(Object).SetNumber(uiLabel_exp, "+{0}", 0, in_expAdd, callBack_phaseChange, 0);
            LevelLooks.PlayEffect("eff_UI_shuzibianhua", uiSlider_exp.Transform);
            return;
        }
        callBack_phaseChange(1);
        if (!isFull) return;
        uiLabel_level.Text = $"{in_buddy.Level}";
        uiSlider_exp.SetPhase(1);
    }

    public void callBack_phaseChange(float in_phase)
    {
        int total = _expNow + (int)(_expAdd * (double)in_phase);
        int level = GLMisc.GetBuddyLevel(_buddyId, total);
        (int low, int high) = (GLMisc.GetBuddyLevelExp(_buddyId, level), GLMisc.GetBuddyLevelExp(_buddyId, level + 1));
        if (uiLabel_level.Text.Length > 0 && uiLabel_level.Text != $"{level}")
        {
            Vector3 head = uiSprite_head.Transform.LocalPosition;
            GLMisc.SetLocalXY(LevelLooks.PlayEffect("eff_UI_shengji02", uiSprite_head.Transform.Parent!).OrNull()?.Transform,
                head.X, head.Y);
            UISound.Play("ui/Play_ui_clearancenotify");
        }
        uiLabel_level.Text = $"{level}";
        uiSlider_exp.SetPhase(low == high ? 1 : Math.Min(1, Math.Max(0, total - low) / (float)Math.Max(1, high - low)));
        if (in_phase == 1) CompositeValueNotify.UpdateValue();
    }
}
