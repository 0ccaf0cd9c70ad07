namespace Kazro.Client.Ui;

/// <summary>A question, which leads to the page that answers it.</summary>
public sealed class UIComponent_CodexModule_FAQ : TappedRow
{
    public Label uiLabel_question;

    string _drama = "";

    public void Init(string in_name, string in_drama)
    {
        uiLabel_question.Key = in_name;
        _drama = in_drama;
    }

    public override void CB_Click() => UI_Codex.Open?.Callback_clickFAQ(_drama);
}
