/*
 * Keeps its content hidden until a setContent command arrives, then draws a tip, loads the picture
 * that the command names and reveals both together. Init hides the content, and Update only turns
 * the loading mark.
 */
namespace Kazro.Client.Ui;

/// <summary>Covers a change of worlds with a picture and a piece of advice.</summary>
public sealed class UI_Loading : UIBase
{
    const int _TITLE_BG_WIDTH_INCRE = 36, _CONTENT_OFFSET_X = 15;

    public SceneObject uiObj_content, uiObj_tip;
    public Widget ui2DSprite_titleBg;
    public Label uiLabel_title, uiLabel_content;
    public Transform uiTrans_loading;
    public TextureWidget uiTex_Bg;
    public LoadingPortrait portrait;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Loading__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiObj_content.Active = false;
    }

    protected override void Update()
    {
        base.Update();
        LoadingPortrait.Spin(uiTrans_loading);
    }

    void cmd_setContent(string content)
    {
        ShowTip();
        uiTex_Bg.Texture = Assets.Load<Texture>(content);
        portrait.ShowAny();
        uiObj_content.Active = true;
    }

    void ShowTip()
    {
        GameData_Loading? tip = DrawTip();
        // A tip needs both texts; with no tip drawn, or with either key empty, the whole tip box
        // stays hidden.
        uiObj_tip.Active = tip is { KeyString1.Length: > 0, KeyString2.Length: > 0 };
        if (!uiObj_tip.Active) return;
        uiLabel_content.Text = Localization.Get(tip!.KeyString1).Replace("^", "\r\n");
        uiLabel_title.Text = Localization.Get(tip.KeyString2);
        // The title's text must be set first: the background takes its width from it, and the
        // content starts where the background ends.
        ui2DSprite_titleBg.Width = uiLabel_title.Width + _TITLE_BG_WIDTH_INCRE;
        GLMisc.SetLocalX(uiLabel_content.Transform,
            ui2DSprite_titleBg.Transform.LocalPosition.X + ui2DSprite_titleBg.Width + _CONTENT_OFFSET_X);
    }

    /// <summary>Each comes as often as it weighs.</summary>
    static GameData_Loading? DrawTip()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Loading> tips);
        // With weights 2, 3 and 5 a number from 1 to 10 is drawn. A 4 becomes 2 after the first
        // tip and -1 after the second, which is taken. An empty list gives null.
        int drawn = GLMisc.GetRandomInclusive(1, Math.Max(1, tips.Sum(static tip => tip.Text_odd)));
        return tips.Find(tip => (drawn -= tip.Text_odd) <= 0);
    }
}
