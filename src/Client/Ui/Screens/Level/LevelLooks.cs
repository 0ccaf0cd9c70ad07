namespace Kazro.Client.Ui;

/// <summary>What the level screens draw alike.</summary>
static class LevelLooks
{
    const string TraitPrefix = "attack_type";

    public static string Lines(string text) => text.Replace('^', '\n');
    public static string Text(string key, params object[] values) => string.Format(Localization.Get(key), values);
    public static string Times(int count) => Localization.Get("Code_UI__NUM") + count;

    public static AtlasSprite? Head(Buddy buddy) =>
        UIAtlasMgr.Portrait.GetSprite(GLMisc.GetLiPortraitBySkin(buddy.BindChar) + GlobalConfig.PORTRAIT_SUFFIX__SQUARE);

    public static AtlasSprite? Trait(string trait) => UIAtlasMgr.Common?.GetSprite(TraitPrefix + trait);

    /// <summary>Leaves the picture as it is when there is no such item.</summary>
    public static void ShowItem(Sprite icon, int itemId)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(itemId) is { } item)
            icon.Source = UIAtlasMgr.Item?.GetSprite(item.icon);
    }

    public static void ShowTraits(Sprite[] icons, GameData_Level level)
    {
        string[] traits = level.enemyTrait.Split('|');
        for (int i = 0; i < icons.Length; i++)
        {
            icons[i].Object.Active = i < traits.Length && traits[i].Length > 0;
            if (icons[i].Object.Active) icons[i].Source = Trait(traits[i]);
        }
    }

    /// <summary>Shows the one mark whose number, from 1, is given.</summary>
    public static void ShowOne(SceneObject[] marks, int number)
    {
        for (int i = 0; i < marks.Length; i++) marks[i].Active = i == number - 1;
    }

    /// <summary>What a star brings. There is no count where its row doesn't say.</summary>
    public static (int Item, string? Count) StarPrize(GameData_LevelStar star) =>
        star.rewardItem.Split(' ') is [var item, var count, ..]
            ? (GLMisc.ToInt(item), "x" + count)
            : (GlobalConfig.ITEM_CSV_ID_GEM, null);

    /// <summary>Whether something is on that favours somebody or everybody. Bonuses of cores aren't advertised.</summary>
    public static bool HasGain(int levelId) =>
        GLMisc.GetNowTimeGainsOfLevel(levelId)?.Exists(static gain => gain.strikeType != (int)GainSubject.Core) == true;

    public static void CountUp(Label label, string format, long to, float delay = 0) =>
        GLMisc.SafeAddComponent<IncreaseNumber>(label.Object).SetNumber(label, format, 0, to, null, delay);

    public static void CountTimeUp(Label label, int seconds, float delay = 0) =>
        GLMisc.SafeAddComponent<IncreaseNumber>(label.Object).SetTime(label, "{0}", 0, seconds, null, delay);

    public static void PlayCounting() => UISound.Play("ui/Play_ui_mainmenu_jiesuanshuzi");

    public static CommonEffect? PlayEffect(string name, Transform parent)
    {
        CommonEffect? effect = GLMisc.PlayUIEffect(name, parent, false);
        if (effect != null) Misc.SetLayer(effect.Object, parent.Object.Layer);
        return effect;
    }
}
