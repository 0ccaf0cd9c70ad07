namespace Kazro.Client.Ui;

/// <summary>The questions that lead into the codex.</summary>
public sealed class UICtrl_CodexFAQList() : RowList<UIComponent_CodexModule_FAQ>(1, 0, 99)
{
    public int GetListCount() => Rows.Count;

    public void AddEntry(string in_name, string in_drama)
    {
        if (in_name.Length > 0 && in_drama.Length > 0) AddRow(Rows.Count)?.Init(in_name, in_drama);
    }

    public void Clear() => ClearComponent();
}
