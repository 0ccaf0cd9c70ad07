namespace Kazro.Client.Ui;

/// <summary>A chapter of the catalogue, with the buttons of its pages.</summary>
public sealed class UIComponent_CodexModule_commonBtn : TappedRow
{
    const float _CHILDBTN_SLOT_START_Y = -90, _CHILDBTN_OFFSET_Y = -71;

    public SceneObject uiObj_btnUnchoose, uiObj_btnChoosed;
    public Label[] uiArrLabel_name = [];
    public Transform uiTrans_childBtnAddNode;
    public CommonChildBtn uiObj_CommonChildBtn;

    UICtrl_CodexButtonList? _owner;

    public List<CommonChildBtn> ChildBtnList { get; } = [];
    public int Index { get; private set; }
    public bool IsChoosed => uiTrans_childBtnAddNode.Object.Active;

    public override void Reset()
    {
        base.Reset();
        foreach (CommonChildBtn page in ChildBtnList) Objects.DestroyNow(page.Object);
        ChildBtnList.Clear();
        SetChoosed(false);
        _owner = null;
    }

    public void Init(UICtrl_CodexButtonList in_owner, string in_name, List<StructChildBtnData> in_childBtnList, int in_idx)
    {
        _owner = in_owner;
        Index = in_idx;
        foreach (Label label in uiArrLabel_name) label.Key = in_name;
        foreach (StructChildBtnData data in in_childBtnList)
        {
            CommonChildBtn page = CodexText.CopyAt(uiObj_CommonChildBtn, uiTrans_childBtnAddNode,
                _CHILDBTN_SLOT_START_Y + GetPagesHeight());
            page.Init(this, data);
            ChildBtnList.Add(page);
        }
    }

    public float GetButtonOffsetY() => IsChoosed ? GetPagesHeight() : 0;

    float GetPagesHeight() => _CHILDBTN_OFFSET_Y * ChildBtnList.Count;

    /// <summary>Opened, it marks its first page.</summary>
    public void SetChoosed(bool in_choosed)
    {
        uiObj_btnChoosed.Active = in_choosed;
        uiObj_btnUnchoose.Active = !in_choosed;
        uiTrans_childBtnAddNode.Object.Active = in_choosed;
        CallBack_chooseButton(in_choosed && ChildBtnList is [var first, ..] ? first.Data.drama : "");
    }

    public void CallBack_chooseButton(string in_drama)
    {
        foreach (CommonChildBtn page in ChildBtnList) page.SetChoosed(in_drama.Length > 0 && page.Data.drama == in_drama);
    }

    public override void CB_Click()
    {
        if (_owner?.CallBack_chooseChapter(Index) == false) UI_Codex.Open?.Callback_clickChildBtn(ChildBtnList[0].Data);
    }
}
