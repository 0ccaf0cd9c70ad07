namespace Kazro.Client.Ui;

/// <summary>Pictures of items or monsters in groups, and a button to where they are found.</summary>
public sealed class UIComponent_CodexModule_commonAtlas : CodexModule
{
    const float NodeGap = 24;

    public UINode_Codex_commonAtlas uiNode_commonAtlas;
    public SceneObject uiObj_btnGoto;

    string _gotoUI = "";

    public void Init(string in_name, List<StructAtlasData> in_list, string gotoUI)
    {
        SetTitle(in_name);
        float below = Stack(uiNode_commonAtlas, in_list, NodeGap, static (node, data) => node.Init(data));
        _gotoUI = gotoUI;
        uiObj_btnGoto.Active = gotoUI.Length > 0;
        GLMisc.SetLocalY(uiObj_btnGoto.Transform, uiTrans_content.LocalPosition.Y + below);
    }

    public void CB_goto() => HelperGotoUI.Go(_gotoUI, true);
}
