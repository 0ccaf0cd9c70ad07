namespace Kazro.Client.Helpers;

// Skins of characters ("li", the whole figure) and of buddies ("biao", the icon): pictures and models.
public static partial class GLMisc
{
    const int BuddySkin = 0, CharacterSkin = 1;

    static readonly RowGroups<GameData_ModelAvatar> _dictBiaoAvatars = [];
    static readonly RowGroups<GameData_ModelAvatar> _dictLiAvatars = [];

    /// <summary>The picture of a character in the skin that it wears.</summary>
    public static string GetLiPortraitBySkin(Character? character) =>
        character == null ? "" : character!.Avatar?.Data?.icon ?? (character.Data is { } row ? GetDefaultLiPortrait(row.ID) : "");

    public static string GetDefaultLiPortrait(int charId) =>
        _dictLiAvatars.Of(charId) is { } skins ? DefaultSkin(skins)?.icon ?? "" : Row<GameData_Character>(charId)?.icon ?? "";

    /// <summary>The icon of a buddy in the skin that it wears.</summary>
    public static string GetBiaoPortraitBySkin(Buddy? buddy) =>
        buddy is null ? "" : buddy.Avatar?.Data?.icon ?? DefaultSkin(_dictBiaoAvatars.Of(buddy.ID))?.icon ?? "";

    /// <summary>
    /// The icon of a buddy that nobody has: of its default skin, or else of the one that suits the player's nature.
    /// </summary>
    public static string GetCharacterDefaultBiaoIcon(int buddyId)
    {
        List<GameData_ModelAvatar>? skins = _dictBiaoAvatars.Of(buddyId);
        int nature = 1 << Singleton<PlayerManager>.Get().Master.Disposition;
        return (skins?.Find(skin => skin.defaultModel == 1) ?? skins?.Find(skin => skin.disposition == nature))?.icon ?? "";
    }

    /// <summary>The models that a buddy has without a chosen skin.</summary>
    public static void GetDefaultModelOfBuddy(int in_buddyId, out GameData_Model? out_biao, out GameData_Model? out_li) =>
        DefaultModels(skin => skin.buddyId, in_buddyId, out out_biao, out out_li);

    public static void GetDefaultModelOfCharacter(int in_charId, out GameData_Model? out_biao, out GameData_Model? out_li) =>
        DefaultModels(skin => skin.charId, in_charId, out out_biao, out out_li);

    // The last one counts.
    static GameData_ModelAvatar? DefaultSkin(List<GameData_ModelAvatar>? skins) =>
        skins?.FindLast(skin => skin.defaultModel == 1);

    static void DefaultModels(Func<GameData_ModelAvatar, string> wearers, int wearer,
        out GameData_Model? biao, out GameData_Model? li)
    {
        biao = li = null;
        foreach (GameData_ModelAvatar skin in Rows<GameData_ModelAvatar>())
        {
            if (skin.defaultModel == 0 || !ParseIntFromStr(wearers(skin), '|').Contains(wearer)) continue;
            if (skin.type == BuddySkin) biao = Row<GameData_Model>(skin.modelId);
            else li = Row<GameData_Model>(skin.modelId);
        }
    }

    static void IndexSkins()
    {
        _dictBiaoAvatars.Clear();
        _dictLiAvatars.Clear();
        foreach (GameData_ModelAvatar skin in Rows<GameData_ModelAvatar>())
        {
            if (skin.type == BuddySkin)
                foreach (int buddy in ParseIntFromStr(skin.buddyId, '|')) _dictBiaoAvatars.Append(buddy, skin);
            if (skin.type == CharacterSkin)
                foreach (int character in ParseIntFromStr(skin.charId, '|')) _dictLiAvatars.Append(character, skin);
        }
    }

    /// <summary>Models of all kinds have one name.</summary>
    public static string GetModelPostfix(int in_type) => "";
}
