namespace Kazro.Client.Ui;

/// <summary>A monster's card; a tap replaces the page by its entry.</summary>
public sealed class UIComponent_monster : TappedRow
{
    public Label uiLabel_name;
    public TextureWidget uiTexture_monster;

    int _id;

    internal static Texture? PictureOf(GameData_Character row) => GLMisc.LoadUITexture(row.icon, "EnemyPortrait");

    public void Init(int in_item)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Character>(in_item) is not { } row) return;
        _id = in_item;
        Object.Name = $"Monster{in_item}";
        uiLabel_name.Text = row.name;
        uiTexture_monster.Texture = PictureOf(row);
    }

    public override void CB_Click()
    {
        if (_id == 0 || UI_Codex.Open?.uiCtrl_listCommon is not { } page) return;
        int id = _id;
        page.Clear();
        page.AddModule<UIComponent_CodexModule_enemyMap>(module => module.Init(id));
    }
}
