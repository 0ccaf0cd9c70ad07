namespace Kazro.Client.Ui;

/// <summary>A page's button in the catalogue.</summary>
public sealed class CommonChildBtn : TappedRow
{
    public SceneObject uiObj_choosed, uiObj_unChoosed, uiObj_lockChoosed, uiObj_lockUnChoosed;
    public Label uiLabel_titleChoosed, uiLabel_titleUnchoosed;

    UIComponent_CodexModule_commonBtn? _owner;

    public StructChildBtnData Data { get; private set; }
    public bool IsChoosed => uiObj_choosed.Active;

    /// <summary>Whether a page is open to the player; else the notice says what opens it.</summary>
    public static bool GetUnlockStatus(string in_cond, out string ot_desc)
    {
        CSV_systemOpen? row = int.TryParse(in_cond, out int id)
            ? ClientCsvCacheSystem.GetAll_systemOpen().FirstOrDefault(row => row.id == id)
            : null;
        bool hasCondition = row is { type: not 0, param: not 0 };
        ot_desc = hasCondition ? row!.close_notify : "";
        return !hasCondition || SystemOpenParam.IsOk(row!.type, row.param);
    }

    public void Init(UIComponent_CodexModule_commonBtn in_owner, StructChildBtnData in_data)
    {
        _owner = in_owner;
        Data = in_data;
        Object.Name = in_data.drama;
        SetChoosed(false);
        uiObj_lockChoosed.Active = uiObj_lockUnChoosed.Active = !GetUnlockStatus(in_data.cond, out _);
        uiLabel_titleChoosed.Key = uiLabel_titleUnchoosed.Key = in_data.title;
    }

    public void SetChoosed(bool in_choosed)
    {
        uiObj_choosed.Active = in_choosed;
        uiObj_unChoosed.Active = !in_choosed;
    }

    public override void CB_Click()
    {
        if (Data.drama.Length == 0) return;
        _owner?.CallBack_chooseButton(Data.drama);
        UI_Codex.Open?.Callback_clickChildBtn(Data);
    }
}
