namespace Kazro.Game.Tests;

/// <summary>What a player does in and around levels, in one word each.</summary>
static class Levels
{
    static readonly Key[] Ways = [Key.W, Key.A, Key.S, Key.D];

    public static LevelContext Run => LevelSwitchMgr.GetLevelContext()!;
    public static LevelDataManager Records => Singleton<LevelDataManager>.Get();
    public static DCombatTeam Team => Singleton<DCombatManager>.Get().GetManualCombatTeam()!;

    /// <summary>As if the level's last group had fallen.</summary>
    public static void Purge() =>
        Signals.Find<Signal_Level__GroupPurge>()?.Invoke(GLMisc.ParseVecIISFromStr(Run.LevelGameData.endCondition).z);

    /// <summary>Wherever the camera looks by now. Without a goal there is somebody to strike.</summary>
    static Key KeyTo(WorldGuideMarker? goal)
    {
        if (goal is null || Singleton<CharacterManager>.Get().Target.OrNull() is not { } hero) return Key.J;
        Vector3 way = goal.CachedTrans.Position - hero.Position;
        (Key Key, Vector2 Push)[] keys =
            [(Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX), (Key.A, -Vector2.UnitX)];
        return keys.MaxBy(key => Vector3.Dot(SceneSingleton<WorldCameraCradle>.Get()!.AxisToDirInWorld(key.Push), way)).Key;
    }

    extension(RealGame game)
    {
        /// <summary>Goes in with the player's team, past all screens.</summary>
        public void Enter(int level)
        {
            UI_Team.EnterLevel(level, UI_Team.GetNowLevelTeam(level), null, ActivityType.End, null, 1, false);
            game.UntilLevel(level);
        }

        public void UntilLevel(int level) =>
            game.Until(() => Run is { IsRecordStopped: false } run && run.LevelId == level && game.Worlds.CanLoadWorld()
                && GLMisc.GetFrameTime() > 0, $"level {level}");

        /// <summary>One press. Its lessons get the keys that they teach, a different one in each turn.</summary>
        public void PlayThePrologue(int turn)
        {
            Key[] taught = [Key.W, Key.J, Key.Space, Key.LeftShift, Key.E, Key.R];
            if (game.IsOpen(Name_UI.UI_Tutorial)) game.Press(taught[turn % taught.Length], 0.2);
            else if (game.IsTold()) game.Press(Key.Enter, 0.2);
            // around what stands between
            else if (!game.Walks(KeyTo(WorldGuideMarker.Current.OrNull()))) game.Press(Ways[turn % Ways.Length], 1);
        }

        /// <summary>False when it should move him, and doesn't.</summary>
        bool Walks(Key key)
        {
            const float Step = 0.1f;
            Vector3? before = Singleton<CharacterManager>.Get().Target.OrNull()?.Position;
            game.Press(key, 0.15);
            return !Ways.Contains(key) || before is not { } from
                || Singleton<CharacterManager>.Get().Target.OrNull() is not { } hero
                || Vector3.Distance(from, hero.Position) > Step;
        }

        public void UntilCity()
        {
            game.UntilWorld(WorldType.City);
            game.Settle();
        }

        public void Win()
        {
            Purge();
            game.UntilResult();
        }

        public void UntilResultGivingUp() => game.Until(() =>
        {
            if (game.Shows("GiveUp")) game.Click("GiveUp");
            return UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult) is { InAnimation: false } && !WaitNetShowMgr.BlocksInput;
        }, "the result");

        public void UntilResult() => game.Until(() =>
        {
            if (game.IsOpen(Name_UI.UI_Dialog)) game.Press(Key.Enter);
            return UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult) is { InAnimation: false } && !WaitNetShowMgr.BlocksInput;
        }, "the result");

        /// <summary>Each member dies as it comes on stage.</summary>
        public void Fall() => game.Until(() =>
        {
            if (Team.GetStagedCombater() is { Alive: true } fighter) fighter.CreateBuff(DCombatDefine.BuffTerminate, -1, null);
            return Team.Hp == 0 && !DCombatFramePlayer.Current!.Played;
        }, "the team's fall");

        /// <summary>The last short message.</summary>
        public string Told() => game.UntilScreen<UI_FloatText>(Name_UI.UI_FloatText).uiLabel_text.PlainText;

        /// <summary>By the back key, past all that is told on the way.</summary>
        public void LeaveResult()
        {
            game.PressUntil(Key.Escape, () => !game.IsOpen(Name_UI.UI_LevelResult));
            game.UntilCity();
        }

        public void OpenRewards()
        {
            game.Until(() => game.Shows("AnyKey/Hint"));
            game.Click("GoOn");
            game.Until(() => game.Shows("Quit"));
            game.Seconds(2);
            if (game.IsOpen(Name_UI.UI_LevelUp)) game.Click("Read");
        }
    }
}
