namespace Kazro.Client.Story;

// The level around the story.
public partial class DramaAgent
{
    /// <summary>Levels of that kind end by themselves.</summary>
    const int EndsByItself = 2;

    public void Level_Switch([Names("GameData_Level")] int param0)
    {
        UI_open(Name_UI.UI_Team);
        UIMgr.CmdUI<UICmd_UI_Team__ProtoBack>.Send(param0, null, null, ActivityType.End, null, null);
    }

    public void UI_open_entrance([Names("GameData_Level")] int param0) => UI_LevelEntrance.TryEnterLevel(param0);

    public void Stage_clear()
    {
        if (LevelSwitchMgr.GetLevelContext()?.LevelGameData is not { } level) return;
        if (GLMisc.ParseStr3FromStr(level.endCondition) is [var kind, _, _] && kind == $"{EndsByItself}") return;
        Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.DramaEnd);
    }

    public void Current_level_clear()
    {
        if (LevelSwitchMgr.GetLevelContext() is { } run) LevelSwitchMgr.Proto_level_result(run, null);
    }

    public void Pause_level_time(bool isPause) => LevelSwitchMgr.GetLevelContext()?.BtPause(isPause);

    public void Game_Pause(bool is_pause)
    {
        if (!is_pause) DCombatFramePlayer.Current?.ReleasePause(this);
        else DCombatFramePlayer.Current?.HoldPause(this);
    }

    public void Long_level_Tutorial(int page_id) => Signals.Find<Signal_Play_GroupRisk__ShowLevelHelp>()?.Invoke(page_id, 0);
    public void Long_level_reward(int reward_id, int page_id) =>
        Signals.Find<Signal_Level__GroupRiskDungeonEnd>()?.Invoke(reward_id, page_id, false);
}
