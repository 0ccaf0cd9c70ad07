namespace Kazro.Client.Ui;

/// <summary>A mark on the map: a shop, a ferry, the goal of the traced task.</summary>
public sealed class UIComponent_worldMarkIcon : UIComponentBase
{
    const string _PREFIX_MARK = "m_";

    public Sprite uiSprite_icon;

    public override void Reset() { }

    public void Init(int in_typeId) => uiSprite_icon.SpriteName = $"{UIAtlasMgr.AtlasUI_Clearance}/{_PREFIX_MARK}{in_typeId}";
}
