namespace Kazro.Client.Ui;

/// <summary>Groups of terms with paragraphs.</summary>
public sealed class UIComponent_CodexModule_attrDetail2 : CodexModule
{
    const float NodeGap = 35;

    public UINode_Codex_attrDetail2 uiNode_attrDetail;

    public void Init(string in_name, List<StructAttrDetail> details)
    {
        SetTitle(in_name);
        Stack(uiNode_attrDetail, details, NodeGap, static (node, detail) => node.Init(detail));
    }
}
