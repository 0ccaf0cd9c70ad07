namespace Kazro.Client.Ui;

/// <summary>A heading with a remark beside it, and lines of a name and its meaning.</summary>
public sealed class UINode_Codex_attrDetail : Component
{
    const float _NODE_OFFSET_Y = -20, _ENTRY_DIS_X = 2, _BG_WIDTH_INCRE = 60, _INTRO_OFFSET_X = 18;

    public Label uiLabel_title, uiLabel_intro, uiLabel_name, uiLabel_detail;
    public Sprite uiSprite_titleBg;
    public Transform uiTrans_entry;

    public void Init(StructAttrDetail in_data)
    {
        uiLabel_title.Text = Localization.Get(in_data.title);
        uiLabel_intro.Text = Localization.Get(in_data.desc);
        uiSprite_titleBg.Width = uiLabel_title.Width + _BG_WIDTH_INCRE;
        GLMisc.SetLocalX(uiLabel_intro.Transform,
            uiSprite_titleBg.Transform.LocalPosition.X + uiSprite_titleBg.Width + _INTRO_OFFSET_X);
        if (in_data.arrDetail.Length == 0) return;
        float y = 0;
        foreach ((int index, string line) in CodexText.Entries(in_data.arrDetail).Index())
        {
            (string term, string meaning) = CodexText.Fields(line);
            Label name = CodexText.CopyAt(uiLabel_name, uiTrans_entry, y);
            Label detail = CodexText.CopyAt(uiLabel_detail, uiTrans_entry, y);
            name.Text = term;
            detail.Text = index == 0 && !line.Contains('#') ? "" : CodexText.Plain(meaning);
            GLMisc.SetLocalX(detail.Transform, name.Transform.LocalPosition.X + name.Width + _ENTRY_DIS_X);
            y += _NODE_OFFSET_Y - detail.Height;
        }
    }
}
