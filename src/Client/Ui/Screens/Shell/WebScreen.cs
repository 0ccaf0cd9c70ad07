namespace Kazro.Client.Ui;

/// <summary>A screen around a page: its title, and buttons that load it again or leave it.</summary>
public abstract class WebScreen : UIBase
{
    const float SquareGap = 50;

    public PageView Content;
    public Label Title;
    /// <summary>An ornament behind the title.</summary>
    public Transform uiTrans_square;

    protected void ShowTitle(string title)
    {
        Title.Text = title;
        GLMisc.SetLocalX(uiTrans_square, Title.Transform.LocalPosition.X + Title.Width + SquareGap);
    }

    public void CB_Refresh() => Content.Reload();
}
