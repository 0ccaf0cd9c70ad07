namespace Kazro.Client.Ui;

/// <summary>Pictures, each at the left, in the middle or at the right.</summary>
public sealed class UIComponent_CodexModule_showPic : CodexModule
{
    const string Folder = "CodexManual/PicShow";
    const float _NODE_OFFSET_Y = -420, PageWidth = 1308;
    const int Left = 0, Middle = 1, Right = 2;

    public TextureWidget uiTexture_picBase;
    public Sprite uiObj_bg;

    /// <param name="pictures">"name#place" each.</param>
    public void Init(string in_name, List<string> pictures)
    {
        if (pictures.Count == 0) return;
        SetTitle(in_name);
        float y = 0;
        foreach ((int index, string entry) in pictures.Index())
        {
            string[] fields = Localization.Get(entry).Split('#');
            if (fields[0].Length == 0) continue;
            TextureWidget picture = CodexText.CopyAt(uiTexture_picBase, uiTrans_content, y);
            picture.Texture = GLMisc.LoadUITexture(fields[0], Folder);
            int place = fields.Length > 1 ? GLMisc.ToInt(fields[1]) : Middle;
            if (place is Left or Right)
                GLMisc.SetLocalX(picture.Transform, place == Left ? picture.Width / 2 : PageWidth - picture.Width / 2);
            y += _NODE_OFFSET_Y;
            if (index > 0) CodexText.CopyAt(uiObj_bg, uiTrans_content, y);
        }
    }
}
