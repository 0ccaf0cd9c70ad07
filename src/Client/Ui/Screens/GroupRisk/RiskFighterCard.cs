namespace Kazro.Client.Ui;

/// <summary>How a fighter of a run is shown, in a seat and in the roster alike.</summary>
public sealed class RiskFighterCard : Component
{
    public Sprite uiSprite_head, uiSprite_trait, uiSprite_hp, uiSprite_sp;
    public Sprite[] uiSprite_buffList = [];
    public Label uiLabel_name, uiLabel_lv;

    public void Show(GroupRiskPlayManager.DCombaterData fighter)
    {
        Character character = fighter.BindChar;
        uiSprite_head.Source =
            UIAtlasMgr.Portrait.GetSprite(GLMisc.GetLiPortraitBySkin(character) + GlobalConfig.PORTRAIT_SUFFIX__SQUARE);
        uiSprite_head.IsGrey = fighter.Hp < 1;
        uiSprite_trait.Source = LevelLooks.Trait($"{character.Data!.attackType}");
        uiLabel_name.Text = character.Name;
        uiLabel_lv.Text = Localization.Get("Code_UI__Level") + character.Level;
        bool hasBars = fighter is { Hp: > 0, MaxHp: > 0, MaxSp: > 0 };
        uiSprite_hp.FillAmount = hasBars ? (float)fighter.Hp / fighter.MaxHp : 0;
        uiSprite_sp.FillAmount = hasBars ? (float)fighter.Sp / fighter.MaxSp : 0;

        List<GameData_LongLevelBuff> buffs = Singleton<GroupRiskPlayManager>.Get().GetBuffListByCharID(character.Data.ID);
        for (int i = 0; i < uiSprite_buffList.Length; i++)
        {
            uiSprite_buffList[i].Object.Active = i < buffs.Count;
            if (i < buffs.Count) uiSprite_buffList[i].Source = UIAtlasMgr.Buff.GetSprite(buffs[i].buffIcon);
        }
    }
}
