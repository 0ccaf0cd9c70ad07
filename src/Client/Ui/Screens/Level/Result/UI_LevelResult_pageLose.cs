namespace Kazro.Client.Ui;

/// <summary>A lost level: what it takes to win it, and where to get that.</summary>
public sealed class UI_LevelResult_pageLose : LosePage
{
    const float CountAfter = 1.6f;

    public Label uiLabel_attack, uiLabel_life;
    public SceneObject[] uiArrObj_trait = [];
    public Label[] uiArrLabel_trait = [];
    public Sprite[] uiArrSprite_trait = [];
    public FailGotoTip[] uiArrScript_tip = [];

    public override void RefreshData(LevelContext in_context)
    {
        GameData_Level level = in_context.LevelGameData;
        LevelLooks.PlayCounting();
        LevelLooks.CountUp(uiLabel_beHit, "{0}", in_context.MasterBeHit, CountAfter);
        LevelLooks.CountTimeUp(uiLabel_time, in_context.LevelPassTime, CountAfter);
        uiObj_btnAgain.Active = level.gveType == 0 && CanRepeat(in_context);
        if (level.recommand.Split('|') is [var strength, var traits, ..]) Recommend(strength.Split(' '), traits.Split(' '));
        string[] tips = level.failGoto.Split('|');
        for (int i = 0; i < uiArrScript_tip.Length; i++)
        {
            uiArrScript_tip[i].Object.Active = i < tips.Length && tips[i].Length > 0;
            if (uiArrScript_tip[i].Object.Active) uiArrScript_tip[i].Init(tips[i]);
        }
    }

    void Recommend(string[] strength, string[] traits)
    {
        if (strength is [var attack, var life, ..])
        {
            uiLabel_attack.Text = attack;
            uiLabel_life.Text = life;
        }
        if (traits[0].Length == 0) return;
        for (int i = 0; i < uiArrObj_trait.Length; i++)
        {
            uiArrObj_trait[i].Active = i < traits.Length;
            if (i >= traits.Length) continue;
            uiArrLabel_trait[i].Text = Localization.Get("UI_Character_v2_fate" + traits[i]);
            uiArrSprite_trait[i].Source = LevelLooks.Trait(traits[i]);
        }
    }
}
