namespace Kazro.Client.Ui;

/// <summary>A star condition of a level, with its prize.</summary>
public sealed class ChallengeLine : Component
{
    static readonly Color Missed = new(1, 92 / 255f, 108 / 255f);

    public Label uiLabel_text;
    /// <summary>The look without a prize, and the one with it.</summary>
    public SceneObject uiObj_finish, uiObj_unfinish;
    public Sprite uiSprite_rewardIcon;
    public Label uiLabel_rewardNumber;

    /// <summary>Before a level: the prize is shown until it is won.</summary>
    public void Init(GameData_LevelStar? in_star, bool finished) =>
        Show(in_star, !finished, Localization.Get("Code_UI__NUM"));

    /// <summary>After a level: the prize is shown when it has just been won.</summary>
    public void Init2(GameData_LevelStar? in_star, bool in_finish)
    {
        Show(in_star, in_finish, "+");
        if (in_star is not null) uiLabel_text.Color = in_finish ? Color.White : Missed;
    }

    void Show(GameData_LevelStar? star, bool withPrize, string prefix)
    {
        if (star is null) return;
        uiLabel_text.Text = GLMisc.GetLevelStarDesc(star);
        uiObj_finish.Active = !withPrize;
        uiObj_unfinish.Active = withPrize;
        if (!withPrize || star.rewardItem.Split(' ') is not [var item, var count, _, _]) return;
        LevelLooks.ShowItem(uiSprite_rewardIcon, GLMisc.ToInt(item));
        uiLabel_rewardNumber.Text = prefix + GLMisc.ToInt(count);
    }
}
