namespace Kazro.Client.Ui;

/// <summary>The banner of a pool.</summary>
public sealed class UIComponent_pool : UIComponentBase
{
    public TextureWidget uiTexture_pool;
    public Label uiLabel_name;
    /// <summary>The frame of the chosen pool, and the sign of a free draw.</summary>
    public SceneObject uiObj_choose, uiObj_hint;

    /// <summary>Of its pool in the pool list.</summary>
    public int Index { get; private set; } = -1;

    public override void Reset() => uiObj_choose.Active = uiObj_hint.Active = false;

    public void Init(int in_index, ProtoData_Gacha__getPoolList? in_pool)
    {
        if (in_pool is null) return;
        Index = in_index;
        uiLabel_name.Text = in_pool.name;
        Callback_freeRecover();
        UIMgr.LoadUITexture(Name_UI.UI_Gacha, in_pool.icon_sub_name, uiTexture_pool, true);
    }

    public void Callback_freeRecover()
    {
        if (UI_Gacha.Pools.ElementAtOrDefault(Index) is { } pool) uiObj_hint.Active = UI_Gacha.IsFree(pool);
    }
    public void Callback_choose(int in_chooseIndex) => uiObj_choose.Active = in_chooseIndex == Index;
    public void doClick() => UI_Gacha.Open?.Callback_switchPool(Index);
}
