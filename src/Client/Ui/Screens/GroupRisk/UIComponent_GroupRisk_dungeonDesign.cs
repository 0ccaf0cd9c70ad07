namespace Kazro.Client.Ui;

/// <summary>An enemy of a dungeon, and how to meet it.</summary>
public sealed class UIComponent_GroupRisk_dungeonDesign : UIComponentBase
{
    const string _ENEMY_PORTRAIT_PATH = "EnemyPortrait";
    const int _BG_HEIGHT_INCRE = 70, _BG_HEIGHT_MIN = 176;

    public SceneObject uiObj_enemy;
    public TextureWidget uiTexture_enemy;
    public Sprite uiSprite_frame, uiSprite_trait;
    public Label uiLabel_name, uiLabel_desc;

    public override void Reset() { }

    public void Init(GameData_LongLevelTutorial? in_tut)
    {
        if (in_tut is null) return;
        uiTexture_enemy.Texture = GLMisc.LoadUITexture(in_tut.icon, _ENEMY_PORTRAIT_PATH);
        uiSprite_trait.Source = LevelLooks.Trait($"{in_tut.trait}");
        uiLabel_name.Text = in_tut.name;
        uiLabel_desc.Text = LevelLooks.Lines(in_tut.tutorial);
        uiSprite_frame.Height = Math.Max(uiLabel_desc.Height + _BG_HEIGHT_INCRE, _BG_HEIGHT_MIN);
        GLMisc.SetLocalY(uiObj_enemy.Transform, (_BG_HEIGHT_MIN - GetEntryHeight()) / 2);
    }

    public int GetEntryHeight() => (int)uiSprite_frame.Height;
}
