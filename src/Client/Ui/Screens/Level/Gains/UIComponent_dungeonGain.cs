namespace Kazro.Client.Ui;

/// <summary>A buddy, skin or core that earns a bonus, and of which kind.</summary>
public sealed class UIComponent_dungeonGain : UIComponentBase
{
    const string SKIN = "Skin";

    public SceneObject uiObj_strikeNode, uiObj_noneNode, uiObj_buddyNode, uiObj_skinNode, uiObj_coreNode;
    /// <summary>Says that another one gives this bonus already.</summary>
    public SceneObject uiObj_repeatNode;
    /// <summary>Darkens one that isn't in the team.</summary>
    public SceneObject uiObj_active;
    public Component_itemAddOn component_addOn;
    public Label uiLabel_buddyName, uiLabel_gain, uiLabel_skinName;
    public TextureWidget uiTexture_portrait, uiTexture_skin;

    static DataHub Tables => Singleton<DataHub>.Get();

    public override void Reset()
    {
        uiObj_strikeNode.Active = uiObj_repeatNode.Active = uiObj_active.Active = false;
        uiObj_noneNode.Active = true;
    }

    /// <param name="gain">The subject's id, the <see cref="GainKind"/>, 1 when it is in the team.</param>
    public void Init(int strikeType, VecInt3 gain, bool b_isRepeat)
    {
        Reset();
        var subject = (GainSubject)strikeType;
        if (subject is < GainSubject.Buddy or > GainSubject.Core) return;
        bool inTeam = gain.z == 1;
        uiObj_strikeNode.Active = true;
        uiObj_noneNode.Active = false;
        uiObj_active.Active = !inTeam;
        uiObj_repeatNode.Active = b_isRepeat && inTeam;
        LevelLooks.ShowOne([uiObj_buddyNode, uiObj_skinNode, uiObj_coreNode], strikeType);
        (string name, string skin) = subject switch
        {
            GainSubject.Buddy => ShowBuddy(gain.x),
            GainSubject.Skin => ShowSkin(gain.x),
            _ => ShowCore(gain.x),
        };
        uiLabel_buddyName.Text = Written(name);
        uiLabel_skinName.Text = Written(skin);
        uiLabel_gain.Text = GLMisc.GetGainDescText(gain.y);

        string Written(string text) => inTeam ? $"[000000]{text}[-]" : text;
    }

    static GameData_Character? CharacterOf(int buddyId) =>
        Tables.GetData<GameData_Buddy>(buddyId) is { } buddy ? Tables.GetData<GameData_Character>(buddy.character[0]) : null;

    (string, string) ShowBuddy(int id)
    {
        if (CharacterOf(id) is not { } character) return ("", "");
        uiTexture_portrait.Texture = GLMisc.LoadUITexture(GLMisc.GetDefaultLiPortrait(character.ID), SKIN);
        return (character.name, "");
    }

    (string, string) ShowSkin(int id)
    {
        if (Tables.GetData<GameData_ModelAvatar>(id) is not { } skin) return ("", "");
        uiTexture_skin.Texture = GLMisc.LoadUITexture(skin.icon, SKIN);
        return (CharacterOf(GLMisc.ParseIntFromStr(skin.buddyId, '|').FirstOrDefault())?.name ?? "", skin.name);
    }

    (string, string) ShowCore(int id)
    {
        GameData_Item? core = Tables.GetData<GameData_Item>(id);
        component_addOn.Init(core);
        return (core?.name ?? "", "");
    }
}
