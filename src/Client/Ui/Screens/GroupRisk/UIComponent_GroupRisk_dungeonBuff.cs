namespace Kazro.Client.Ui;

/// <summary>A buff on offer, or the choice of none.</summary>
public sealed class UIComponent_GroupRisk_dungeonBuff : UIComponentBase
{
    public SceneObject uiObj_select, uiObj_empty;
    public Sprite uiSprite_buff;
    public Label uiLabel_name, uiLabel_desc;

    public int BuffIndex { get; private set; }

    public override void Reset() => SetSelectBuff(false);

    public void Init(int buffIndex, GameData_LongLevelBuff? in_buff)
    {
        BuffIndex = buffIndex;
        uiObj_empty.Active = in_buff is null;
        uiSprite_buff.Object.Active = uiLabel_name.Object.Active = uiLabel_desc.Object.Active = in_buff is not null;
        if (in_buff is null) return;
        uiSprite_buff.Source = UIAtlasMgr.Buff.GetSprite(in_buff.buffIcon);
        uiLabel_name.Text = in_buff.buffName;
        uiLabel_desc.Text = LevelLooks.Lines(in_buff.buffDesc);
    }

    public void SetSelectBuff(bool isSelect) => uiObj_select.Active = isSelect;
    public void CB_selectBuff() => Signals.Find<Signal_Play_GroupRisk__SelectBuff>()?.Invoke(BuffIndex);
}
