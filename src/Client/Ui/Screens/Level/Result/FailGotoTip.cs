namespace Kazro.Client.Ui;

/// <summary>A way to get stronger, offered after a loss. Its button leads there, by way of the city.</summary>
public sealed class FailGotoTip : Component
{
    const string ICON_FOLDER = "GotoIcon";

    public Label uiLabel_text;
    public SceneObject uiObj_suggest, uiObj_btnGo;
    public TextureWidget uiTexture_icon;

    string _gotoStr = "";

    /// <param name="in_tip">"1 when recommended#key of its text and picture#link".</param>
    public void Init(string? in_tip)
    {
        if (in_tip?.Split('#') is not [var suggested, var key, var link]) return;
        uiObj_suggest.Active = suggested == "1";
        uiLabel_text.Text = LevelLooks.Lines(Localization.Get(key));
        uiTexture_icon.Texture = GLMisc.LoadUITexture(key, ICON_FOLDER);
        _gotoStr = link;
        uiObj_btnGo.Active = link.Length > 0;
    }

    public void CB_go()
    {
        UIMgr.SetFailGoto(_gotoStr);
        LevelSwitchMgr.QuitLevel(true);
    }
}
