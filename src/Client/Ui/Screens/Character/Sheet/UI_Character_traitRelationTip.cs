namespace Kazro.Client.Ui;

/// <summary>Shows which trait has the upper hand of which.</summary>
public sealed class UI_Character_traitRelationTip : CharacterPage
{
    const int TRAITNODE_COUNT = 3, BG_WIDTH_INCRE = 68;

    public Sprite[] uiArrSprite_main = [], uiArrSprite_restrained = [];
    public Label[] uiArrLabel_desc = [];
    public Label uiLabel_title;
    public Sprite uiSprite_titleBg;

    public override void Init()
    {
        base.Init();
        for (int i = 0; i < TRAITNODE_COUNT; i++)
        {
            uiArrSprite_main[i].Source = UI_Character.TraitSprite(i);
            uiArrSprite_restrained[i].Source = UI_Character.TraitSprite((i + 1) % TRAITNODE_COUNT);
            uiArrLabel_desc[i].Text = Text("UI_Character_v2_traitDesc" + i);
        }
        uiSprite_titleBg.Width = uiLabel_title.Width + BG_WIDTH_INCRE;
    }

    public void CB_close() => closeMe();
}
