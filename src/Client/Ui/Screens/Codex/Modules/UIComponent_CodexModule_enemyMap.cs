namespace Kazro.Client.Ui;

/// <summary>All that is known of a monster.</summary>
public sealed class UIComponent_CodexModule_enemyMap : CodexModule
{
    const string CHARACTER_TRAIT_TYPE = "UI_Codex_trait";
    const int FirstStrongType = 3;

    public SceneObject uiObj_sign;
    public Label uiLabel_trait, uiLabel_intro, uiLabel_story;
    public Sprite ui2DSprite_trait;
    public TextureWidget uiTexture_pic;

    public void Init(int in_id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Character>(in_id) is not { } row) return;
        SetTitle(row.name);
        uiLabel_trait.Key = CHARACTER_TRAIT_TYPE + row.attackType;
        ui2DSprite_trait.SpriteName = "attack_type" + row.attackType;
        uiObj_sign.Active = row.type >= FirstStrongType;
        uiLabel_intro.Text = CodexText.Paragraphs(Localization.Get(row.intro));
        uiLabel_story.Text = CodexText.Paragraphs(Localization.Get(row.story));
        uiTexture_pic.Texture = UIComponent_monster.PictureOf(row);
    }
}
