namespace Kazro.Client.Ui;

/// <summary>Paragraphs with or without names, and below them the traits that they speak of.</summary>
public sealed class UIComponent_CodexModule_commonDetail : CodexModule
{
    const float NameHeight = 47, Gap = 15;

    public Label uiLabel_entryName, uiLabel_entryIntro;
    public SceneObject uiObj_extraNode;
    public Sprite[] arr2DSprite_trait = [], arr2DSprite_traitBg = [];

    public void Init(string in_name, List<string> details, List<int>? in_extra)
    {
        SetTitle(in_name);
        float y = 0;
        foreach (string detail in details)
        {
            y = CodexText.AddParagraphs(Localization.Get(detail), uiLabel_entryName, uiLabel_entryIntro,
                uiTrans_content, y, NameHeight, Gap);
        }
        uiObj_extraNode.Active = in_extra is { Count: > 0 };
        GLMisc.SetLocalY(uiObj_extraNode.Transform, uiTrans_content.LocalPosition.Y + y);
        for (int i = 0; i < arr2DSprite_trait.Length; i++)
        {
            arr2DSprite_traitBg[i].Object.Active = i < in_extra?.Count;
            if (i < in_extra?.Count) arr2DSprite_trait[i].SpriteName = "attack_type" + in_extra[i];
        }
    }
}
