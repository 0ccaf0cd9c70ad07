namespace Kazro.Client.Ui;

/// <summary>A screen of a run of dungeons: the battle stands still below it, and it tells how far the run is.</summary>
public abstract class RiskScreen : UIBase
{
    const int _PROGRESS_TEXT_OFFSET = 2;

    public Sprite uiSprite_prog;
    public Label uiLabel_prog, uiLabel_progMax;

    protected int _maxDungeon;

    protected static GroupRiskPlayManager Play => Singleton<GroupRiskPlayManager>.Get();
    protected static LevelContext? Run => LevelSwitchMgr.GetLevelContext();
    protected static List<GameData_LongLevelReward> Dungeons => GLMisc.GetLongLevelReward(Run?.LevelId ?? 0) ?? [];
    protected static int Passed => GLMisc.GetLongLevelDungeonIndex(Run?.GroupRiskPassedDungeonId ?? 0);
    protected float PassedShare => _maxDungeon < 1 ? 0 : (float)Passed / _maxDungeon;

    /// <summary>Entries of item, count, star and level; one with fewer numbers is left out.</summary>
    public static List<ProtoData_Item> ParseRewards(string text) =>
        text.StartsWith('|')
            ? []
            : [.. text.Split('|').Select(static entry => Array.ConvertAll(entry.Split(' '), GLMisc.ToInt))
                .Where(static numbers => numbers.Length >= 4)
                .Select(static numbers => Belongings.Record(numbers[0], numbers[1], numbers[2], numbers[3])),];

    public override void Init()
    {
        base.Init();
        DCombatFramePlayer.Current?.HoldPause(this);
        initProgress();
    }

    public override void Term()
    {
        base.Term();
        DCombatFramePlayer.Current?.ReleasePause(this);
    }

    /// <summary>What the dungeon of that index gives; nothing when there is none.</summary>
    protected static List<ProtoData_Item> RewardsOf(int index) =>
        ParseRewards(Dungeons.ElementAtOrDefault(index)?.rewardShow ?? "");

    protected virtual void refreshProg()
    {
        uiLabel_prog.Text = $"{Passed}";
        uiSprite_prog.FillAmount = PassedShare;
    }

    protected static void ShowStandings(UICtrl_GroupRisk_standing[] slots)
    {
        GroupRiskPlayManager.DCombaterData?[] seated = Play.GetStandingDCombaterData();
        for (int i = 0; i < slots.Length; i++) slots[i].Init(seated.ElementAtOrDefault(i), i);
    }

    protected void AskToGiveUp() => UI_PopConfirm.Ask(Localization.Get("UI_GroupRisk_continueQuit"), () =>
    {
        closeMe();
        Signals.Find<Signal_Level__GroupRiskLevelCancel>()?.Invoke();
        Signals.Find<Signal_Level__PlayerCancel>()?.Invoke();
    }, prefersNo: true);

    void initProgress()
    {
        if ((_maxDungeon = Dungeons.Count) == 0) return;
        uiLabel_progMax.Text = $"/{_maxDungeon}";
        GLMisc.SetLocalX(uiLabel_prog.Transform,
            uiLabel_progMax.Transform.LocalPosition.X - uiLabel_progMax.Width + _PROGRESS_TEXT_OFFSET);
    }
}
