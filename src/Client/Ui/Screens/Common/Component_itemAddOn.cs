namespace Kazro.Client.Ui;

/// <summary>
/// What an item icon shows besides, or in place of, its picture: a group of sprites for each kind of item that has them.
/// </summary>
public sealed class Component_itemAddOn : Component
{
    const string _POSTFIX_ATTACK_CORE_COLOR = "-光", _NAME_ATTACK_CORE_BG = "攻击核心碎片";
    const string _NAME_BUDDY_BG = "角色底板", _NAME_BUDDY_SHARD_BG = "角色碎片底板", _NAME_LIFE_CORE_SHARD_BG = "生命核心碎片";
    const string _NAME_PORTRAIT_BG = "头像底", _NAME_PORTRAIT_FRAME_BG = "头像框底", _NAME_PORTRAIT_FRAME_MASK = "头像框底上面的高光";
    const string _NAME_SKIN_BG = "皮肤底框2", _NAME_SKIN_MASK = "皮肤底框1";
    const string _NAME_SKILL_USE_BG = "技能突破3", _NAME_SKILL_USE_BG2 = "技能突破2", _NAME_EQUIP_USE_BG = "技能精粹3",
        _NAME_EQUIP_USE_BG2 = "技能精粹2";
    const string PREFIX_CLASS_PICTURE = "classid";
    static readonly string[] _NAMES_LIFE_CORE_RARE = ["生命核心-白", "生命核心-绿", "生命核心-蓝", "生命核心-紫", "生命核心-橙"];
    static readonly string[] _NAMES_LIFE_CORE_CLASS = ["职业核心-B", "职业核心-T", "职业核心-M", "职业核心-C", "职业核心-P"];
    static readonly Color[] _COLOR_RARE = [Rgb(218, 222, 249), Rgb(158, 202, 80), Rgb(38, 192, 202), Rgb(255, 157, 255),
        Rgb(255, 203, 3), Rgb(255, 203, 3)];

    public SceneObject uiObj_buddy, uiObj_attackCore, uiObj_lifeCore, uiObj_portrait, uiObj_portraitFrame, uiObj_skin;
    public SceneObject uiObj_buddyShard, uiObj_attackCoreShard, uiObj_lifeCoreShard, uiObj_skillUse, uiObj_equipUse;
    public Sprite uiSprite_b1, uiSprite_b2;
    public Sprite uiSprite_ac1, uiSprite_ac2;
    public Sprite uiSprite_lc1, uiSprite_lc2, uiSprite_lc3, uiSprite_lc4;
    public Sprite uiSprite_p1, uiSprite_p2;
    public Sprite uiSprite_pf1, uiSprite_pf2, uiSprite_pf3;
    public Sprite uiSprite_s1, uiSprite_s2, uiSprite_s3;
    public Sprite uiSprite_bs1, uiSprite_bs2;
    public Sprite uiSprite_acs1, uiSprite_acs2, uiSprite_acs3;
    public Sprite uiSprite_lcs1, uiSprite_lcs2, uiSprite_lcs3, uiSprite_lcs4;
    public Sprite uiSprite_su1, uiSprite_su2, uiSprite_su3;
    public Sprite uiSprite_eu1, uiSprite_eu2, uiSprite_eu3;

    static Color Rgb(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);

    /// <summary>Shows the group of the item's kind. False for kinds without one: those show their icon.</summary>
    public bool Init(GameData_Item? in_data)
    {
        ReadOnlySpan<SceneObject> groups = [uiObj_buddy, uiObj_attackCore, uiObj_lifeCore, uiObj_portrait, uiObj_portraitFrame,
            uiObj_skin, uiObj_buddyShard, uiObj_attackCoreShard, uiObj_lifeCoreShard, uiObj_skillUse, uiObj_equipUse];
        SceneObject? group = in_data is null ? null : Fill(in_data);
        foreach (SceneObject other in groups) other.Active = ReferenceEquals(other, group);
        return group is not null;
    }

    SceneObject? Fill(GameData_Item item)
    {
        switch ((EnumItemType)item.itemType)
        {
            case EnumItemType.BuddyItem:
                Set(uiSprite_b1, _NAME_BUDDY_BG);
                SetPortrait(uiSprite_b2, item);
                return uiObj_buddy;
            case EnumItemType.CoreAttack:
                Set(uiSprite_ac1, item.icon);
                SetTinted(uiSprite_ac2, item.icon + _POSTFIX_ATTACK_CORE_COLOR, item.rare);
                return uiObj_attackCore;
            case EnumItemType.CoreLife:
                if (GLMisc.GetEquipCoreDataOfItemCsvId(item.ID) is { } core)
                {
                    uiSprite_lc1.Source = UIAtlasMgr.Common?.GetSprite(PREFIX_CLASS_PICTURE + core.classId);
                    SetOneOf(uiSprite_lc3, _NAMES_LIFE_CORE_CLASS, core.classId);
                }
                SetOneOf(uiSprite_lc2, _NAMES_LIFE_CORE_RARE, item.rare);
                Set(uiSprite_lc4, item.icon);
                return uiObj_lifeCore;
            case EnumItemType.Portrait: return FillPortrait(item);
            case EnumItemType.Skin:
                Set(uiSprite_s1, _NAME_SKIN_BG);
                SetPortrait(uiSprite_s2, item);
                Set(uiSprite_s3, _NAME_SKIN_MASK);
                return uiObj_skin;
            case EnumItemType.ShardBuddy:
                Set(uiSprite_bs1, _NAME_BUDDY_SHARD_BG);
                SetPortrait(uiSprite_bs2, item);
                return uiObj_buddyShard;
            case EnumItemType.ShardCoreAttack:
                Set(uiSprite_acs1, _NAME_ATTACK_CORE_BG);
                Set(uiSprite_acs2, item.icon);
                SetTinted(uiSprite_acs3, item.icon + _POSTFIX_ATTACK_CORE_COLOR, item.rare);
                return uiObj_attackCoreShard;
            case EnumItemType.ShardCoreLife:
                Set(uiSprite_lcs1, _NAME_LIFE_CORE_SHARD_BG);
                SetOneOf(uiSprite_lcs2, _NAMES_LIFE_CORE_RARE, item.rare);
                if (Singleton<DataHub>.Get().GetData<GameData_ItemExchange>(item.exchangeId) is { } exchange
                    && GLMisc.GetEquipCoreDataOfItemCsvId(exchange.itemId) is { } whole)
                {
                    SetOneOf(uiSprite_lcs3, _NAMES_LIFE_CORE_CLASS, whole.classId);
                }
                Set(uiSprite_lcs4, item.icon);
                return uiObj_lifeCoreShard;
            case EnumItemType.SkillUse:
                Set(uiSprite_su1, _NAME_SKILL_USE_BG);
                SetTinted(uiSprite_su2, _NAME_SKILL_USE_BG2, item.rare);
                Set(uiSprite_su3, item.icon);
                return uiObj_skillUse;
            case EnumItemType.EquipUse:
                Set(uiSprite_eu1, _NAME_EQUIP_USE_BG);
                SetTinted(uiSprite_eu2, _NAME_EQUIP_USE_BG2, item.rare);
                Set(uiSprite_eu3, item.icon);
                return uiObj_equipUse;
            default: return null;
        }
    }

    SceneObject? FillPortrait(GameData_Item item)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_ItemEffect>(item.ID) is not { } effect
            || GLMisc.GetPortraitOrFrameData(effect.value) is not { } row)
        {
            return null;
        }
        if (row.type == 0)
        {
            Set(uiSprite_p1, _NAME_PORTRAIT_BG);
            SetPortrait(uiSprite_p2, item);
            return uiObj_portrait;
        }
        Set(uiSprite_pf1, _NAME_PORTRAIT_FRAME_BG);
        uiSprite_pf2.Source = UIAtlasMgr.PortraitPlayer.GetSprite(item.icon);
        Set(uiSprite_pf3, _NAME_PORTRAIT_FRAME_MASK);
        return uiObj_portraitFrame;
    }

    static void Set(Sprite sprite, string name) => sprite.Source = UIAtlasMgr.Item?.GetSprite(name);

    static void SetPortrait(Sprite sprite, GameData_Item item) =>
        sprite.Source = UIAtlasMgr.Portrait.GetSprite(item.icon + GlobalConfig.PORTRAIT_SUFFIX__SQUARE);

    /// <summary>The picture of a number from 1; other numbers leave what there is.</summary>
    static void SetOneOf(Sprite sprite, string[] names, int number)
    {
        if (number >= 1 && number <= names.Length) Set(sprite, names[number - 1]);
    }

    static void SetTinted(Sprite sprite, string name, int rare)
    {
        Set(sprite, name);
        if (rare >= 1 && rare <= _COLOR_RARE.Length) sprite.GradientTop = sprite.GradientBottom = _COLOR_RARE[rare - 1];
    }
}
