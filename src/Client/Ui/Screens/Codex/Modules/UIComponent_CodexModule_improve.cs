namespace Kazro.Client.Ui;

/// <summary>Ways to get on, each a row that leads there.</summary>
public sealed class UIComponent_CodexModule_improve : CodexModule
{
    const float NodeGap = 35, _BG_WIDTH_INCRE = 60;

    public UINode_Codex_improve uiNode_improve;

    public void Init(string in_title, List<StructImproveData> in_list)
    {
        SetTitle(in_title, _BG_WIDTH_INCRE);
        Stack(uiNode_improve, in_list, NodeGap, static (node, data) => node.Init(data.title, data.itemBar));
    }
}
