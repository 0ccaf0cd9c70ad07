namespace Kazro.Client.Ui;

/// <summary>The bonuses that the team has in the running level: a sign for each sort, which unfolds what it gives.</summary>
public sealed class UI_DungeonGain_Level : BattleBlock
{
    const int _DESC_BG_INCRE_X = 20, _DESC_BG_INCRE_Y = 16;

    public SceneObject uiObj_desc;
    public Label uiLabel_desc;
    public Sprite uiSprite_descBg;
    public UICtrl_gainButtonList uiCtrl_btnList;

    SortedDictionary<int, string> _dictDesc = [];
    int _type = -1;

    protected override ControlButton Place => ControlButton.PropertyUp;

    public override void Init()
    {
        base.Init();
        uiObj_desc.Active = false;
        _dictDesc = GainTexts.Of(LevelSwitchMgr.GetLevelContext()?.LevelId ?? 0);
        uiCtrl_btnList.RefreshData([.. _dictDesc.Keys]);
    }

    public void Callback_showDesc(int in_type)
    {
        if (!_dictDesc.TryGetValue(in_type, out string? text)) return;
        uiObj_desc.Active = in_type != _type || !uiObj_desc.Active;
        _type = in_type;
        uiLabel_desc.Text = text;
        uiSprite_descBg.Size = uiLabel_desc.Size + new Vector2(_DESC_BG_INCRE_X, _DESC_BG_INCRE_Y);
    }
}
