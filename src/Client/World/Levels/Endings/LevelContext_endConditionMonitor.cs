/*
 * Builds the end conditions of a level from its row and turns their states into a verdict, sent as
 * Signal_Level__EndConditionResult with a win flag and a bit set of what held. A condition that
 * comes true raises Signal_Level__EndConditionCheck, which leads to endConditionCheck. Purges, end
 * events and revivals lead there too, when they show that the level is over even though a win
 * condition may be missing. The end condition either stands alone in _overCond or is one of the
 * list, never both. Dispose ends the subscriptions of the conditions and of the monitor.
 */
using static Kazro.Client.World.EnumLevelEndConditionType;

namespace Kazro.Client.World;

/// <summary>
/// Decides a level from the conditions of its row. Any lose condition loses; all win conditions together win; the level's end
/// without them loses. It remembers no verdict: the same one, or another, may come again.
/// </summary>
public class LevelContext_endConditionMonitor : IDisposable
{
    /// <summary>As the first win condition, makes the level's end one of them.</summary>
    const string EndMustCome = "1";

    readonly List<LevelContext_endCondition> _listEndCondition = [];
    readonly SignalListener _signals = new();
    /// <summary>What ends the level, unless that is among the win conditions.</summary>
    LevelContext_endCondition? _overCond;

    public LevelContext_endConditionMonitor(GameData_Level in_data)
    {
        // The conditions subscribe first: they know of an event before it is judged.
        parseLevelConditon(in_data);
        _signals.Listen<Signal_Level__GroupPurge>(callBack_LevelGroupPurge);
        _signals.Listen<Signal_Level__EndEvent>(callBack_Signal_Level__EndEvent);
        _signals.Listen<Signal_Level__EndConditionCheck>(() => endConditionCheck(false));
        // The playerDie condition hears the same signal earlier and clears its flag; in the other
        // order the revived team would still be judged as fallen.
        _signals.Listen<Signal_Combat__RespawnTeam>(WeighMissedEnd);
        _signals.Listen<Signal_Level__GroupRiskTransit>(() => WeighMissedEnd(true));
    }

    /// <summary>Whether a condition of that kind held in a verdict.</summary>
    public static bool IsConditionTrue(EnumLevelEndConditionType in_type, int in_intFlag) =>
        (in_intFlag & LevelEndConditionTypeAttribute.Of(in_type).FlagToken) != 0;

    public virtual void Dispose()
    {
        // The end condition is in the list or in _overCond, so it takes both steps to reach all
        // conditions, and none is disposed twice.
        foreach (LevelContext_endCondition condition in _listEndCondition) condition.Dispose();
        _overCond?.Dispose();
        _signals.Dispose();
    }

    void parseLevelConditon(GameData_Level in_levelData)
    {
        _overCond = createEndCondition(GLMisc.ParseVecIISFromStr(in_levelData.endCondition));
        string[] wins = in_levelData.winCondition.Split('|');
        // Moved into the list, the end condition counts towards hasAll like any win condition.
        // Left in _overCond, it only says when to judge, and adds its bit.
        if (wins[0] == EndMustCome)
        {
            Add(_overCond);
            _overCond = null;
        }
        // Both columns go into one list, because the type alone tells winning from losing.
        foreach (string entry in wins.Concat(in_levelData.loseCondition.Split('|')))
            Add(createEndCondition(GLMisc.ParseVecIISFromStr(entry)));
        // These two can lose any level, whatever its row lists.
        Add(createEndCondition(new VecIntIntStr((int)PlayerDie, 0, "")));
        Add(createEndCondition(new VecIntIntStr((int)PlayerCancel, 0, "")));

        void Add(LevelContext_endCondition? condition)
        {
            if (condition is not null) _listEndCondition.Add(condition);
        }
    }

    static LevelContext_endCondition? createEndCondition(VecIntIntStr in_xyz)
    {
        // A number without a case gives null, which Add leaves out.
        var type = (EnumLevelEndConditionType)in_xyz.x;
        LevelContext_endCondition? condition = type switch
        {
            BossDie => new LevelContext_endCondition__bossDie(),
            GroupDie => new LevelContext_endCondition__groupDie(),
            BehaviourWin => new LevelContext_endCondition__behaviourWin(),
            ParryNumber => new LevelContext_endCondition__parryNumber(),
            ComboNumber => new LevelContext_endCondition__comboNumber(),
            FloatNumber => new LevelContext_endCondition__floatNumber(),
            OugiUseNumber => new LevelContext_endCondition__ougiUseNumber(),
            KillEnemyInSec => new LevelContext_endCondition__killEnemyInSec(),
            DamageInSec => new LevelContext_endCondition__damageInSec(),
            DeathCharacterNumber => new LevelContext_endCondition__deathCharacterNumber(),
            BeHitNumber => new LevelContext_endCondition__beHitNumber(),
            BePunchBack => new LevelContext_endCondition__bePunchBack(),
            BeHitByTrap => new LevelContext_endCondition__beHitByTrap(),
            LowSpInSec => new LevelContext_endCondition__lowSpInSec(),
            PlayerDie => new LevelContext_endCondition__playerDie(),
            TimeOut => new LevelContext_endCondition__timeOut(),
            QteNumber => new LevelContext_endCondition__qteNumber(),
            PlayerCancel => new LevelContext_endCondition__playerCancel(),
            BaseDestroy => new LevelContext_endCondition__baseDestroy(),
            RedDie => new LevelContext_endCondition__redDie(),
            _ => null,
        };
        condition?.Init(in_xyz.y, in_xyz.z);
        // The verdict takes the kind and its bit from this type, so it has to match the class
        // chosen above.
        condition?.ConditionType = type;
        return condition;
    }

    void callBack_LevelGroupPurge(string code)
    {
        // The condition's own check gives no verdict while a win condition is missing and nothing
        // is lost. This second look passes true, so that the purge of the final group ends the
        // level even then, as a defeat.
        if (_overCond is { ConditionType: GroupDie } && _overCond.ParamZ == code) endConditionCheck(true);
    }

    void callBack_Signal_Level__EndEvent(LevelEndEvent reason)
    {
        // Does the same for a drama or boss that ends the level. With no separate end condition
        // the type is null and nothing matches; the listed one then ends the level through its own
        // check.
        if ((reason, _overCond?.ConditionType) is (LevelEndEvent.DramaEnd, BehaviourWin) or (LevelEndEvent.BossDead, BossDie))
            endConditionCheck(true);
    }

    /// <summary>Who fell while the team lay on the ground won't fall again: without this the level would never end.</summary>
    void WeighMissedEnd(bool teamStands)
    {
        // A separate end condition goes first, else the first listed one of a kind that ends
        // levels: bossDie, groupDie or behaviourWin.
        LevelContext_endCondition? end = _overCond ?? _listEndCondition.Find(EndsLevel);
        if (teamStands && end?.IsTrue() == true) endConditionCheck(true);

        static bool EndsLevel(LevelContext_endCondition one) =>
            LevelEndConditionTypeAttribute.Of(one.ConditionType).IsWinOverCondition;
    }

    void endConditionCheck(bool in_fromOverJudge)
    {
        // hasAll starts as true and falls with the first win condition that doesn't hold, so a
        // list without win conditions counts as complete.
        bool over = in_fromOverJudge, lost = false, hasAll = true;
        int flags = 0;
        foreach (LevelContext_endCondition condition in _listEndCondition)
        {
            LevelEndConditionTypeAttribute kind = LevelEndConditionTypeAttribute.Of(condition.ConditionType);
            if (!condition.IsTrue())
            {
                // A lose condition that doesn't hold leaves hasAll alone.
                hasAll &= !kind.IsWinCondition;
                continue;
            }
            flags |= kind.FlagToken;
            // A listed bossDie that holds while parryNumber doesn't gives over true and hasAll
            // false: a defeat with flags 1.
            over |= kind.IsWinOverCondition;
            lost |= !kind.IsWinCondition;
        }
        // Only reported: a separate end condition changes neither lost nor hasAll.
        if (_overCond?.IsTrue() == true) flags |= LevelEndConditionTypeAttribute.Of(_overCond.ConditionType).FlagToken;
        // No signal goes out while the level is undecided. A loss outweighs a full set of wins: if
        // playerDie holds too, the result is false, and its bit, 1 << 14, is in the flags.
        if (lost || hasAll || over) Signals.Find<Signal_Level__EndConditionResult>()?.Invoke(hasAll && !lost, flags);
    }
}
