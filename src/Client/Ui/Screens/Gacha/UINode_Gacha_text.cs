namespace Kazro.Client.Ui;

/// <summary>A paragraph of a pool's description.</summary>
public sealed class UINode_Gacha_text : Component
{
    const int LineGap = 23;

    public SceneObject uiObj_line;
    public Label uiLabel_title, uiLabel_desc;

    public void Init(string in_title, string in_desc, bool b_hasLine)
    {
        uiLabel_title.Text = in_title;
        uiLabel_desc.Text = $"[000000]{in_desc.Replace('^', '\n')}[-]";
        if (in_title.Length == 0) GLMisc.SetLocalY(uiLabel_desc.Transform, uiLabel_title.Transform.LocalPosition.Y);
        GachaRuleSheet.PlaceLine(Transform, uiObj_line, b_hasLine, LineGap);
    }
}
