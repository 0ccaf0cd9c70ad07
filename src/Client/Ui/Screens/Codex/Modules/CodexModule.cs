namespace Kazro.Client.Ui;

/// <summary>Base of the parts of a page: a title on a plate, and below it whatever is copied into its content.</summary>
public abstract class CodexModule : UIComponentBase
{
    const float FRAME_BEYOND_WIDTH = 110;

    public Label uiLabel_moduleName;
    public Sprite uiSprite_titleBg;
    public Transform uiTrans_content;

    public override void Reset() => Misc.ClearAllChildren(uiTrans_content, true);

    protected void SetTitle(string text, float beyond = FRAME_BEYOND_WIDTH)
    {
        uiLabel_moduleName.Text = Localization.Get(text);
        uiSprite_titleBg.Width = uiLabel_moduleName.Width + beyond;
    }

    /// <summary>A filled copy of a node for each entry; gives the height below the last.</summary>
    protected float Stack<TNode, TData>(TNode template, List<TData> entries, float gap, Action<TNode, TData> fill)
        where TNode : Component
    {
        float y = 0;
        foreach (TData entry in entries)
        {
            TNode node = CodexText.CopyAt(template, uiTrans_content, y);
            fill(node, entry);
            y -= CodexText.HeightOf(node.Transform) + gap;
        }
        return y;
    }
}
