namespace Kazro.Client.Ui;

// What the sheet shows of a buddy: one that the player has, one that he hasn't, or one that somebody shared.
public sealed partial class UI_Character
{
    const int InsideSkin = 1;

    public SceneObject uiObj_normal, uiObj_unlock, uiObj_identity, uiObj_talentDot, uiObj_levelDot, uiObj_awakenDot;
    public SceneObject uiObj_btnUnlock, uiObj_btnWhere, uiObj_otherHero;
    public Label uiLabel_name, uiLabel_subName, uiLabel_life, uiLabel_attack, uiLabel_level, uiLabel_cvNow, uiLabel_cvAll,
        uiLabel_trait, uiLabel_class;
    public Sprite uiSprite_trait, uiSprite_class, uiSprite_exp;
    public SceneObject[] uiArrObj_awaken = [];

    public Label uiLabel_unlockName, uiLabel_unlockCount;
    public Sprite uiSprite_unlockBar;
    public Component_itemAddOn uiScript_unlockItem;
    public ItemTipTrigger uiScript_unlockTip;

    CommonEffect? _effect, _voice;
    /// <summary>Whose numbers the labels show: they count on while it stays the same.</summary>
    Buddy? _counted;

    static int ValueOf(Buddy buddy, CharacterAttribKey key) => GLMisc.GetAttributeValueWithCompositeValue(buddy, key, 0, 0);

    void Refresh_nowBuddy()
    {
        Stop(ref _effect);
        bool isOwned = _nowBuddy is not null && GLMisc.GetBuddyOfMine(_nowBuddy.ID) is not null;
        ShowViews(isOwned, !isOwned && _nowBuddy is { Characters.Length: > 0 });
        if (_nowBuddy is not { } buddy) return;
        uiScript_figure.ShowCompany(buddy.ID);
        if (isOwned)
        {
            uiScript_figure.Show(GetNowModelId(buddy), GLMisc.GetAwakenData(buddy));
            refresh_attribute(buddy);
            uiObj_talentDot.Active = Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.Character_talent)
                && CanLearnTalent(buddy);
        }
        else if (uiObj_unlock.Active) refresh_unlockBuddy(buddy);
        _counted = isOwned ? buddy : null;
    }

    void ShowViews(bool normal, bool unlock)
    {
        uiObj_normal.Active = normal;
        uiObj_unlock.Active = unlock;
        uiObj_identity.Active = normal || unlock;
        if (!normal && !unlock) uiScript_figure.ShowModel(false);
    }

    void refresh_attribute(Buddy buddy)
    {
        bool counts = buddy == _counted;
        if (buddy.BindChar.OrNull()?.Data is { } character) ShowIdentity(character, buddy.ID);
        ShowFighting(ValueOf(buddy, CharacterAttribKey.HP), ValueOf(buddy, CharacterAttribKey.Attack), counts);
        ShowGrowth(buddy.Level, buddy.Awaken, CompositeValueCalculator.GetCompositeValue(buddy, 0),
            Master.CompositeValueSubSystem.GetCompositeValue(0, 0), counts);
        int begin = GLMisc.GetBuddyLevelExp(buddy.ID, buddy.Level), end = GLMisc.GetBuddyLevelExp(buddy.ID, buddy.Level + 1);
        uiSprite_exp.FillAmount = Math.Max(0, buddy.Exp - begin) / (float)Math.Max(1, end - begin);
    }

    static bool CanLearnTalent(Buddy buddy) =>
        Rows<GameData_Talent>()
            .Exists(row => row.buddyId == buddy.ID && !buddy.Talent.IsTalentActived(row.ID)
                && (row.talentCond < 1 || buddy.Talent.IsTalentActived(row.talentCond))
                && GLMisc.GetMyItemNumber(row.costTalentItem) >= row.costItemNum);

    void refresh_unlockBuddy(Buddy buddy)
    {
        GameData_ModelAvatar? skin = Rows<GameData_ModelAvatar>()
            .FindLast(row => row.defaultModel != 0 && row.type == InsideSkin
                && GLMisc.ParseIntFromStr(row.buddyId, '|').Contains(buddy.ID));
        uiScript_figure.Show(skin?.modelId ?? 0, GLMisc.GetAwakenData(buddy));
        PlayLock();

        Character first = buddy.Characters[0];
        if (first.Data is { } row) ShowIdentity(row, buddy.ID);
        ShowFighting(first.GetAttributeValue((int)CharacterAttribKey.HP),
            first.GetAttributeValue((int)CharacterAttribKey.Attack), false);
        uiLabel_unlockName.Text = first.Data?.name ?? "";

        GameData_ItemEffect? shards = GLMisc.GetItemEffectDataCanComposeBuddy(buddy.ID);
        GameData_Item? item = shards is null ? null : Row<GameData_Item>(shards.ID);
        uiScript_unlockTip.Object.Active = item is not null;
        uiObj_otherHero.Active = item is null;  // no shards: the hero that the player didn't choose
        uiObj_btnUnlock.Active = uiObj_btnWhere.Active = false;
        if (item is null) return;
        int held = GLMisc.GetMyItemNumber(item.ID);
        uiScript_unlockItem.Init(item);
        uiScript_unlockTip.Init(item.ID, 0);
        uiSprite_unlockBar.FillAmount = shards!.value > 0 ? held / (float)shards.value : 1;
        uiLabel_unlockCount.Text = $"{held}/{shards.value}";
        uiObj_btnUnlock.Active = held >= shards.value;
        uiObj_btnWhere.Active = !uiObj_btnUnlock.Active;
    }

    // These numbers come from another player: what the tables don't know isn't shown.
    void cmd_showShare(int in_buddyId, int in_level, int in_awaken, int in_attack, int in_life,
        int in_modelId, int in_cvAll, int in_cvNow)
    {
        BeginSharing(_STATE_SHOW_SHARE);
        if (Row<GameData_Buddy>(in_buddyId) is not { } buddy || FirstCharacterOf(buddy) is null) return;
        _nowBuddy = PlaceholderOf(buddy);  // whose skills are previewed
        uiCtrl_buddy.SetChoose(0);
        PlayVoice(in_modelId);
        _showShared = () => ShowShared(buddy, in_level, in_awaken, in_attack, in_life, in_modelId, in_cvAll, in_cvNow);
        _showShared();
    }

    void ShowShared(GameData_Buddy buddy, int in_level, int in_awaken, int in_attack, int in_life,
        int in_modelId, int in_cvAll, int in_cvNow)
    {
        int awaken = Math.Clamp(in_awaken, 0, UI_Character_awake.AWAKEN_MAX_LEVEL);
        Stop(ref _effect);
        ShowViews(true, false);
        uiScript_figure.ShowCompany(buddy.ID);
        if (Row<GameData_Model>(in_modelId) is null) uiScript_figure.ShowModel(false);
        else uiScript_figure.Show(in_modelId, GLMisc.GetAwakenData(buddy.ID, awaken));
        ShowIdentity(FirstCharacterOf(buddy)!, buddy.ID);
        ShowFighting(in_life, in_attack, false);
        ShowGrowth(in_level, awaken, in_cvNow, in_cvAll, false);
        _counted = null;
        uiObj_levelDot.Active = uiObj_awakenDot.Active = false;
    }

    void ShowIdentity(GameData_Character character, int buddyId)
    {
        int classId = GLMisc.GetBuddyClassID(buddyId);
        uiLabel_name.Text = character.name;
        uiLabel_subName.Text = character._subname;
        uiSprite_trait.Source = TraitSprite(character.attackType);
        uiLabel_trait.Text = Text("UI_Character_v2_fate" + character.attackType);
        uiSprite_class.Source = ClassSprite(classId);
        uiLabel_class.Text = Text("UI_Character_v2_class" + classId);
    }

    void ShowFighting(int life, int attack, bool counts)
    {
        RollingNumber.Show(uiLabel_life, life, counts);
        RollingNumber.Show(uiLabel_attack, attack, counts);
    }

    void ShowGrowth(int level, int awaken, int rating, int totalRating, bool counts)
    {
        uiLabel_level.Text = $"{level:00}";
        ShowMarker(uiArrObj_awaken, Math.Min(UI_Character_awake.AWAKEN_MAX_LEVEL, awaken));
        RollingNumber.Show(uiLabel_cvNow, rating, counts);
        RollingNumber.Show(uiLabel_cvAll, totalRating, counts);
    }

    void PlayLock()
    {
        if (uiScript_figure.Model is not { } model || GLMisc.GetTransformInChild(model.Transform, "v_body") is not { } body)
            return;
        if (SceneSingleton<EffectMgr>.Get() is not { } effects) return;
        _effect = effects.PlayEffect("Prefab/Effect/eff_Character_locking", body, null);
        if (_effect == null) return;
        effects.MakeInScene(_effect);
        _effect.Body.Rotation = Quaternion.Identity;
        Misc.SetLayer(_effect.Object, Layers.UICharacter);
    }

    void PlayVoice(int modelId)
    {
        Stop(ref _voice);
        if (Row<GameData_Model>(modelId) is not { sfxVoiceGroup.Length: > 0 } model) return;
        _voice = SceneSingleton<EffectMgr>.Get()?.PlayEffect("Prefab/SkillSound/switch_team_vo", null, null);
        if (_voice == null) return;
        _voice.CanRecycle = false;  // or it could be somebody else's by the time that it is stopped
        _voice.Object.SendMessage("Message_SetSwitch", model.sfxVoiceGroup);
    }

    static void Stop(ref CommonEffect? effect)
    {
        if (effect != null) effect.Term();
        effect = null;
    }
}
