namespace Kazro.Client.Ui;

/// <summary>A heading, and names with their paragraphs below them.</summary>
public sealed class UINode_Codex_attrDetail2 : Component
{
    const float NameHeight = 42, Gap = 20, _TITLEBG_LENGTH_INCRE = 36;

    public Label uiLabel_title, uiLabel_name, uiLabel_detail;
    public Sprite ui2DSprite_titleBg;
    public Transform uiTrans_entry;

    public void Init(StructAttrDetail in_data)
    {
        uiLabel_title.Text = Localization.Get(in_data.title);
        ui2DSprite_titleBg.Width = uiLabel_title.Width + _TITLEBG_LENGTH_INCRE;
        float y = 0;
        foreach (string entry in CodexText.Entries(in_data.arrDetail).Where(static entry => entry.Length > 0))
            y = CodexText.AddParagraphs(entry, uiLabel_name, uiLabel_detail, uiTrans_entry, y, NameHeight, Gap);
    }
}
