namespace Kazro.Client.Ui;

/// <summary>A buddy's figure before the emblem of its company: what most of the character screens are about.</summary>
public sealed class BuddyFigure : Component
{
    const int InsideSkin = 1, FramedAsOnSheet = 1, FirstCompany = 1;

    public SimpleModelCharacter uiScript_model;
    public TextureWidget uiTexture_company;
    /// <summary>Where the figure stands, in its own metres.</summary>
    public Transform uiTrans_feet;

    (int Model, GameData_BuddyAwaken? Awaken) _shown;

    public CommonModel? Model => uiScript_model.Model;

    public void ShowCompany(int buddyId) =>
        uiTexture_company.Texture = GLMisc.LoadUITexture($"{CharacterPage.Row<GameData_Buddy>(buddyId)?.company ?? FirstCompany}",
            UI_ChangeAvatar.FOLDER_TRXTURE_COMPANY_ICON);

    /// <summary>Shows a buddy as it fights, with the effects of an awakening.</summary>
    public void Show(Buddy buddy, GameData_BuddyAwaken? awaken)
    {
        ShowCompany(buddy.ID);
        Show(UI_Character.GetNowModelId(buddy), awaken);
    }

    /// <summary>The figure that stands there already stays as it is.</summary>
    public void Show(int modelId, GameData_BuddyAwaken? awaken)
    {
        if (modelId > 0 && (Model is null || _shown != (modelId, awaken)))
        {
            uiScript_model.SetCharacter(modelId, awaken, InsideSkin, FramedAsOnSheet, "");
            _shown = (modelId, awaken);
        }
        ShowModel(true);
    }

    public void ShowModel(bool isShown)
    {
        uiScript_model.ShowModel(isShown);
        // the camera's last picture would stay
        uiScript_model.GetComponent<TextureWidget>()!.Alpha = isShown && Model is not null ? 1 : 0;
    }

    /// <summary>Back on top, it strikes its pose anew.</summary>
    public void Reveal()
    {
        ShowModel(true);
        uiScript_model.Activate();
    }

    public void Cheer() => uiScript_model.PlayAnim("win");
}
