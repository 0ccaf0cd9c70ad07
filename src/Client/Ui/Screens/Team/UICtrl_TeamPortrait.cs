namespace Kazro.Client.Ui;

/// <summary>A seat of the team: who sits there, or whether somebody can.</summary>
public sealed class UICtrl_TeamPortrait : Component
{
    const string TEAM_AWAKEN = "team_awaken";
    static readonly string[] _numerals = ["I", "I I", "III"];

    public SceneObject uiObj_CharacterNode, uiObj_NoneNode, uiObj_UsableNode, uiObj_UnusableNode;
    /// <summary>Says that the level has put the buddy here.</summary>
    public SceneObject uiObj_tip;
    public Label uiLabel_teamIndex, uiLabel_level, uiLabel_name;
    public Sprite ui2DSprite_trait, ui2DSprite_awaken;
    public TextureWidget uiTexture_portrait, uiTexture_shadow;

    int _teamIdx = 1;
    bool _isUsable = true;

    public void Init(int in_index, Buddy? in_buddy, bool usable)
    {
        _teamIdx = in_index;
        _isUsable = usable;
        if (in_buddy is not null && _numerals.ElementAtOrDefault(in_index) is { } numeral) uiLabel_teamIndex.Text = numeral;
        Callback_refresh(in_buddy);
    }

    public void Callback_refresh(Buddy? in_buddy)
    {
        uiObj_CharacterNode.Active = in_buddy is not null;
        uiObj_NoneNode.Active = in_buddy is null;
        uiObj_UsableNode.Active = _isUsable;
        uiObj_UnusableNode.Active = !_isUsable;
        uiObj_tip.Active = UI_Team.IsLocked(in_buddy);
        if (in_buddy is null) return;
        GameData_Character? row = in_buddy.BindChar.OrNull()?.Data;
        uiLabel_name.Text = row?.name ?? "";
        uiLabel_level.Text = Localization.Get("Code_UI__Level") + in_buddy.Level;
        ui2DSprite_trait.Source = row is null ? null : LevelLooks.Trait($"{row.attackType}");
        ui2DSprite_awaken.Source = UIAtlasMgr.UI_Team.GetSprite(TEAM_AWAKEN + in_buddy.Awaken);
        uiTexture_portrait.Texture = uiTexture_shadow.Texture =
            GLMisc.LoadUITexture(GLMisc.GetLiPortraitBySkin(in_buddy.BindChar), "Skin");
    }

    public void CB_click()
    {
        if (_isUsable) UIMgr.GetUI<UI_Team>(Name_UI.UI_Team)?.CallBack_SetTeam(_teamIdx);
    }
}
