namespace Kazro.Client.Ui;

/// <summary>A portrait or a frame to choose; grey while the player doesn't have it.</summary>
public sealed class UIComponent_Clearance_portrait : TappedRow
{
    public Sprite uiSprite_head, uiSprite_bg;
    public SceneObject uiObj_selected, uiObj_inUse;

    CSV_portrait? _data;
    bool _own;

    public int Id => _data?.id ?? 0;

    /// <summary>What the names of its pictures begin with.</summary>
    public static string PictureOf(CSV_portrait row) => row.res.Split('|')[0];

    public void Init(CSV_portrait? in_data)
    {
        if (in_data is null) return;
        _data = in_data;
        _own = GLMisc.CheckPortraitIsOwn(in_data.id);
        uiSprite_head.Source = in_data.type == 0
            ? UIAtlasMgr.Portrait.GetSprite(PictureOf(in_data) + GlobalConfig.PORTRAIT_SUFFIX__SQUARE)
            : UIAtlasMgr.PortraitPlayer.GetSprite(PictureOf(in_data));
        uiSprite_head.IsGrey = uiSprite_bg.IsGrey = !_own;
        uiObj_selected.Active = uiObj_inUse.Active = false;
    }

    public override void CB_Click()
    {
        if (_data is not null) UI_Portrait.Opened?.Callback_choosePortrait(_data, _own);
    }
}
