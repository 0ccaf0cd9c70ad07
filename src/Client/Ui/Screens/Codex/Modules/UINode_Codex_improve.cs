namespace Kazro.Client.Ui;

/// <summary>A heading, if any, over rows that lead somewhere.</summary>
public sealed class UINode_Codex_improve : Component
{
    const float RowHeight = 128;

    public Label uiLabel_title;
    public Transform uiTrans_itemList;

    public void Init(string in_title, string itemBar)
    {
        uiLabel_title.Text = Localization.Get(in_title);
        uiLabel_title.Object.Active = in_title.Length > 0;
        if (in_title.Length == 0) GLMisc.SetLocalY(uiTrans_itemList, 0);
        foreach ((int index, string entry) in CodexText.Entries(itemBar).Where(static entry => entry.Length > 0).Index())
        {
            if (GLMisc.GetUIComponent<UIComponent_improveBar>(Name_UIComponent.UIComponent_improveBar,
                uiTrans_itemList) is not { } row)
            {
                return;
            }
            row.Init(entry);
            GLMisc.SetLocalXY(row.Transform, 0, -RowHeight * index);
        }
    }
}
