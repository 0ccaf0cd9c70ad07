namespace Kazro.Client.Ui;

/// <summary>A buddy in a ring of experience, which fills level by level.</summary>
public sealed class UICtrl_LevelResult_buddyExp : Component
{
    /// <summary>Of the last level's way in a frame; a level that is passed fills twice as fast.</summary>
    const float _EXP_INCRE_COE = 0.01f;

    public Sprite uiSprite_portrait, uiSprite_expRing;
    public Label uiLabel_level, uiLabel_exp;

    int _levelLimit, _oriLv, _endLv;
    float _nowLevelRest = 1, _oriPhase, _endPhase;
    bool _stop = true;

    /// <param name="in_expAdd">The buddy has got it already.</param>
    public void Init(Buddy? in_buddy, int in_expAdd)
    {
        if (in_buddy is null) return;
        _levelLimit = GLMisc.GetBuddyMaxLevel(in_buddy, in_buddy.Awaken);
        _endLv = in_buddy.Level;
        uiSprite_portrait.Source = LevelLooks.Head(in_buddy);
        uiSprite_expRing.FillAmount = _endPhase = _endLv >= _levelLimit ? 1 : PhaseOf(in_buddy.Exp, _endLv);
        uiLabel_level.Text = $"{_endLv}";
        uiLabel_exp.Text = "";
        LevelLooks.PlayCounting();
        int before = in_buddy.Exp - in_expAdd;
        _stop = in_expAdd < 1 || before >= GLMisc.GetBuddyLevelExp(in_buddy.ID, _levelLimit);
        if (_stop)
        {
            if (in_expAdd >= 1) uiLabel_exp.Text = Localization.Get("UI_LevelResult_v2__maxLevel");
            return;
        }
        LevelLooks.CountUp(uiLabel_exp, "+{0}", in_expAdd);
        _oriLv = GLMisc.GetBuddyLevel(in_buddy.ID, before);
        _oriPhase = PhaseOf(before, _oriLv);
        _nowLevelRest = _oriLv >= _endLv ? _endPhase - _oriPhase : _endPhase;
        LevelLooks.PlayEffect("eff_UI_shuzibianhua", uiSprite_expRing.Transform);

        float PhaseOf(int exp, int level)
        {
            int low = GLMisc.GetBuddyLevelExp(in_buddy.ID, level);
            return (exp - low) / (float)Math.Max(1, GLMisc.GetBuddyLevelExp(in_buddy.ID, level + 1) - low);
        }
    }

    protected override void Update()
    {
        if (_stop) return;
        uiSprite_expRing.FillAmount = _oriPhase;
        if (_oriLv < _endLv) PassLevel();
        else if (_oriPhase >= _endPhase) _stop = true;
        else _oriPhase += _EXP_INCRE_COE * _nowLevelRest;
    }

    void PassLevel()
    {
        _oriPhase += 2 * _EXP_INCRE_COE;
        if (_oriPhase < 1) return;
        _oriPhase = _endLv >= _levelLimit ? 1 : 0;
        uiLabel_level.Text = $"{++_oriLv}";
        UISound.Play("ui/Play_ui_clearancenotify");
        CompositeValueNotify.UpdateValue();
    }
}
