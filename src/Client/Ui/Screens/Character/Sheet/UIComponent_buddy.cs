namespace Kazro.Client.Ui;

/// <summary>A buddy on the sheet's strip, owned or still to be had.</summary>
public sealed class UIComponent_buddy : TappedRow
{
    public const string PREFIX_AWAKE_PICTURE = "character_awaken";

    public Sprite uiSprite_portrait, uiSprite_unknown, uiSprite_trait, uiSprite_awake;
    public SceneObject[] uiArrObj_awake = [];
    public Label uiLabel_level, uiLabel_unlockCount;
    public SceneObject uiObj_owned, uiObj_unknown, uiObj_choosed, uiObj_unchoosed, uiObj_highlight, uiObj_team, uiObj_unlockDot;
    public UIRedDot uiScript_redDot;

    /// <summary>Of a buddy that the player doesn't have, a placeholder.</summary>
    public Buddy? MyBuddy { get; private set; }
    public int Index { get; private set; } = -1;

    public static AtlasSprite? AwakenSprite(int awaken) =>
        UIAtlasMgr.UI_Character.GetSprite(PREFIX_AWAKE_PICTURE + Math.Clamp(awaken, 1, UI_Character_awake.AWAKEN_MAX_LEVEL));

    public override void Reset()
    {
        base.Reset();
        MyBuddy = null;
        CharacterPage.ShowMarker(uiArrObj_awake, 0);
        uiObj_owned.Active = uiObj_team.Active = uiObj_unlockDot.Active = false;
        SetChoose(false);
        // Else a row that comes back as a member of the team, or as a stranger, would show the dot of the buddy that it was
        // before.
        uiScript_redDot.SetHintPath(null);
        uiScript_redDot.uiObj_redDot!.Active = false;
    }

    public void Init(GameData_Buddy? in_budayData, Buddy? in_buddy, int in_index, bool b_inTeam)
    {
        Index = in_index;
        if (in_buddy is not null) ShowOwned(in_buddy);
        else if (in_budayData is not null) ShowUnknown(in_budayData);
        else Object.Active = false;

        uiObj_team.Active = b_inTeam;
        if (!b_inTeam && in_buddy is not null)
            uiScript_redDot.SetHintPath([$"{HintUIManager.HINT_TRUNK_PATH_ROLE_BUDDY}[{in_buddy.ID}]"]);
    }

    public void SetChoose(bool in_choose)
    {
        uiObj_choosed.Active = uiObj_highlight.Active = in_choose;
        uiObj_unchoosed.Active = !in_choose;
    }

    public override void CB_Click()
    {
        if (MyBuddy is null) UI_Character.Opened?.CallBack_chooseIndex(Index);
        else UI_Character.Opened?.CallBack_chooseBuddy(MyBuddy);
    }

    void ShowOwned(Buddy buddy)
    {
        if (buddy.BindChar.OrNull() is not { } character) return;
        MyBuddy = buddy;
        uiObj_owned.Active = true;
        uiObj_unknown.Active = false;
        uiSprite_portrait.Source =
            UIAtlasMgr.Portrait.GetSprite(GLMisc.GetLiPortraitBySkin(character) + GlobalConfig.PORTRAIT_SUFFIX__RECT);
        uiLabel_level.Text = $"{Localization.Get("Code_UI__Level")}{buddy.Level:00}";
        CharacterPage.ShowMarker(uiArrObj_awake, Math.Min(UI_Character_awake.AWAKEN_MAX_LEVEL, buddy.Awaken));
        uiSprite_awake.Source = AwakenSprite(buddy.Awaken);
        uiSprite_trait.Source = UI_Character.TraitSprite(character.Data?.attackType ?? 0);
    }

    void ShowUnknown(GameData_Buddy data)
    {
        if (GlobalConfig.OpendBuddyId.Contains(data.ID)) MyBuddy = UI_Character.Opened?.PlaceholderOf(data);
        string portrait = UI_Character.FirstCharacterOf(data) is { } character ? GLMisc.GetDefaultLiPortrait(character.ID) : "";
        uiSprite_portrait.Source = uiSprite_unknown.Source =
            UIAtlasMgr.Portrait.GetSprite(portrait + GlobalConfig.PORTRAIT_SUFFIX__RECT);
        uiSprite_awake.Source = AwakenSprite(1);
        uiObj_unknown.Active = true;
        if (GLMisc.GetItemEffectDataCanComposeBuddy(data.ID) is { } shards
            && CharacterPage.Row<GameData_Item>(shards.ID) is not null)
        {
            uiLabel_unlockCount.Text = $"{GLMisc.GetMyItemNumber(shards.ID)}/{shards.value}";
        }
        uiObj_unlockDot.Active = HintObject_Role__UnlockBuddy.IsBuddyCanBeUnlock(data.ID);
    }
}
