namespace Kazro.Client.Progress;

public enum EnumTutoConditionType { PlayerLevel = 1, UiOpen }

/// <summary>What must be so before a tutorial begins: all conditions of one type that its row has.</summary>
public abstract class TutoCondition
{
    /// <summary>None for an unknown type.</summary>
    public static TutoCondition? CreateTutoCondition(EnumTutoConditionType in_type, GameData_Tutorial row)
    {
        TutoCondition? made = in_type switch
        {
            EnumTutoConditionType.PlayerLevel => new TutoCondition_playerLevel(),
            EnumTutoConditionType.UiOpen => new TutoCondition_uiOpen(),
            _ => null,
        };
        made?.Init(row);
        return made;
    }

    protected abstract void Init(GameData_Tutorial row);
    public abstract bool IsConditionFit();

    /// <summary>The types in a condition text, "type text number" joined by "|".</summary>
    public static IEnumerable<EnumTutoConditionType> TypesOf(string in_text) =>
        Entries(in_text).Select(static entry => (EnumTutoConditionType)GLMisc.ToInt(entry[0])).Distinct();

    protected static IEnumerable<string[]> EntriesOf(string text, EnumTutoConditionType type) =>
        Entries(text).Where(entry => GLMisc.ToInt(entry[0]) == (int)type);

    static IEnumerable<string[]> Entries(string text) => GLMisc.ParseMultiStr3FromStr(text).OfType<string[]>();
}

/// <summary>The main buddy has reached a level.</summary>
public sealed class TutoCondition_playerLevel : TutoCondition
{
    int _cond;

    protected override void Init(GameData_Tutorial row) =>
        _cond = EntriesOf(row.startCondition, EnumTutoConditionType.PlayerLevel).Select(static entry => GLMisc.ToInt(entry[2]))
            .FirstOrDefault();

    public override bool IsConditionFit() =>
        Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main is { } main && main.Level >= _cond;
}

/// <summary>Screens are open; the character screen and its talents must have come to rest too.</summary>
public sealed class TutoCondition_uiOpen : TutoCondition
{
    List<string> _listCond = [];

    protected override void Init(GameData_Tutorial row) =>
        _listCond = [.. EntriesOf(row.startCondition, EnumTutoConditionType.UiOpen).Select(static entry => entry[1])];

    public override bool IsConditionFit() => SceneSingleton<UIMgr>.Valid() && _listCond.TrueForAll(IsReady);

    static bool IsReady(string screen) => screen switch
    {
        Name_UI.UI_Character_talent => UIMgr.GetUI<UI_Character_talent>(screen)?.IsNormalState() == true,
        Name_UI.UI_Character => UIMgr.GetUI<UI_Character>(screen) is { } character && character.IsNormalState()
            && character.IsUIContentShow(),
        _ => UIMgr.IsUIOpenedOrPrepareOpen(screen),
    };
}
