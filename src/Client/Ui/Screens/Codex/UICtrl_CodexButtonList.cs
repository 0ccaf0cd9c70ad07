using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>The catalogue of the codex: chapters, of which one shows its pages.</summary>
public sealed class UICtrl_CodexButtonList() : RowList<UIComponent_CodexModule_commonBtn>(1, 0, ChapterHeight)
{
    const float ChapterHeight = 110;
    const int FramesToWait = 30;

    int _curIndex = -1;

    public void AddButton(string in_name, List<StructChildBtnData>? in_childBtnList)
    {
        int index = Rows.Count;
        if (in_childBtnList is { Count: > 0 }) AddRow(index)?.Init(this, in_name, in_childBtnList, index);
    }

    public void Clear() => ClearComponent();

    /// <summary>True when it was the open chapter already.</summary>
    public bool CallBack_chooseChapter(int in_idx)
    {
        if (in_idx == _curIndex) return true;
        _curIndex = in_idx;
        float y = 0;
        foreach (UIComponent_CodexModule_commonBtn chapter in Rows)
        {
            if (chapter.Index != in_idx || !chapter.IsChoosed) chapter.SetChoosed(chapter.Index == in_idx);
            GLMisc.SetLocalY(chapter.Transform, y);
            y += chapter.GetButtonOffsetY() - ChapterHeight;
        }
        if (-y <= uiScrollView.Size.Y) ResetPanelPosition();
        return false;
    }

    /// <summary>Opens a page through its button.</summary>
    public void SkipToDrama(string in_drama)
    {
        foreach (UIComponent_CodexModule_commonBtn chapter in Rows)
        {
            if (in_drama.Length == 0 || chapter.ChildBtnList.Find(page => page.Data.drama == in_drama) is not { } page) continue;
            CallBack_chooseChapter(chapter.Index);
            chapter.CallBack_chooseButton(in_drama);
            UI_Codex.Open?.Callback_clickChildBtn(page.Data);
            return;
        }
    }

    /// <summary>The same for a link, "Codex_chapter_page", which may come before the catalogue's tree has run.</summary>
    public void CallBack_skipToChildBtn(string in_skipDrama)
    {
        if (in_skipDrama.Split('_') is [_, var chapter, _, ..]) BeginTask(SkipWhenThere(GLMisc.ToInt(chapter) - 1, in_skipDrama));
    }

    IEnumerator SkipWhenThere(int chapter, string drama)
    {
        for (int waited = 0; Rows.Count <= chapter; waited++)
        {
            if (waited == FramesToWait) yield break;
            yield return null;
        }
        SkipToDrama(drama);
    }
}
