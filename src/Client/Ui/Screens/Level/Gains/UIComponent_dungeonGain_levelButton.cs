namespace Kazro.Client.Ui;

/// <summary>The sign of a sort of bonus; a press tells what it gives.</summary>
public sealed class UIComponent_dungeonGain_levelButton : UIComponentBase
{
    const string _ICON_SUFFIX = "up";

    public Sprite uiSprite_icon;

    int _type = -1;

    public override void Reset() => _type = -1;
    public void Init(int in_type) => uiSprite_icon.Source = UIAtlasMgr.Common?.GetSprite(_ICON_SUFFIX + (_type = in_type));
    public void CB_click() => UIMgr.GetUI<UI_DungeonGain_Level>(Name_UI.UI_DungeonGain_Level)?.Callback_showDesc(_type);
}
