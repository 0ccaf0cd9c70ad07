using Lua;

namespace Kazro.Client.Combat;

/// <summary>
/// Runs a script's function for a fighter's state. The script has that state as "self", and on it the operations here.
/// </summary>
public static class LuaConfig
{
    const int Percent = 100;
    const float StrafeFade = 0.3f;

    /// <summary>What scripts may be handed, and use the public members of.</summary>
    public static List<Type> combat_luawrap { get; set; } =
    [
        typeof(DCombatManager), typeof(DCombater), typeof(DCombatCalculator), typeof(DCombaterState), typeof(DCombaterStateThink),
        typeof(DCombaterStateMove),
        typeof(DCombaterStateAttack), typeof(DCombaterStateHit), typeof(DCombaterStateStatus),
        typeof(DCombaterStateFail), typeof(Character),
    ];

    public static DCombatManager DCombatManager => Singleton<DCombatManager>.Get();

    internal static void Expose() => LuaBinding.Expose(combat_luawrap, typeof(LuaConfig));

    public static void ExecuteScript(DCombaterState state, string scriptName, string funcName) =>
        Execute(state, scriptName, funcName);

    public static string? ExecuteScriptString(DCombaterState state, string scriptName, string funcName) =>
        Execute(state, scriptName, funcName).TryRead(out string text) ? text : null;

    static LuaValue Execute(DCombaterState state, string scriptName, string funcName)
    {
        LuaTable script = Singleton<LuaScriptManager>.Get().GetTable(scriptName, false);
        if (script[funcName] is not { Type: LuaValueType.Function } function) return LuaValue.Nil;
        Expose();
        script["self"] = LuaBinding.Wrap(state);
        Singleton<LuaEnvironment>.Get().TryCall(function, scriptName, funcName, out LuaValue result);
        return result;
    }

    public static DCombater GetCombater(this DCombaterState state) => state.Core.Self;
    public static int GetCharacterID(this DCombaterState state) => state.Core.Self.Data.ID;
    /// <summary>The player held the stick when he pressed the button of this attack.</summary>
    public static bool IsSteered(this DCombaterState state) => state.Core.attackParams.refDir != Vector3.Zero;
    public static bool HasAide(this DCombaterState state) => AidesOf(state).Count > 0;

    public static void AddBuffToAides(this DCombaterState state, int buffID, float life)
    {
        foreach (DCombater aide in AidesOf(state)) aide.CreateBuff(buffID, life, state.Core.Self.SnapshotCombatContext());
    }

    static List<DCombater> AidesOf(DCombaterState state)
    {
        var aides = new List<DCombater>();
        DCombatManager.GetValidCombatersByOwner(state.Core.Self, aides);
        return aides;
    }

    /// <summary>Scripts may ask; the camera's lag is the actions' own affair.</summary>
    public static void ChangeCameraPathLag(this DCombaterState state, float lag, float time) { }

    public static void DisableCameraShake(this DCombaterState state, float time)
    {
        Singleton<DCombatEffectManager>.Get().EnableShake(false);
        GameTimer.Create(time, null, static () =>
        {
            // The battle may be over by then.
            if (Singleton<DCombatEffectManager>.Valid()) Singleton<DCombatEffectManager>.Get().EnableShake(true);
        });
    }

    /// <summary>The team's companion uses its first skill.</summary>
    public static void InvokeDaemonSkill(this DCombaterState state, int id)
    {
        if (state.Core.Self.Team?.GetStagedDaemonCombater() is not { } daemon) return;
        if (daemon.BindChar?.SkillSystem.GetSelectSkillByKey((int)ControlButton.A)?.EntryAction is { } action)
            daemon.RequestAttack(action, SkillInvoke.State);
    }

    public static void StartTutorial(this DCombaterState state, int id) => Singleton<TutorialManager>.Get().Tutorial_start(id);
    public static void DisableLevelUI(this DCombaterState state, bool value) => UI_Level.Disabled = value;

    /// <summary>
    /// Steps back from a target that is too near, towards one too far, and else as chance has it. The odds are per cent; the rest
    /// is to stand.
    /// </summary>
    public static void ChangeWatchOnMoveAction(this DCombaterState state, float minDist, float maxDist, int leftOdd, int rightOdd,
        int forwardOdd, int backOdd)
    {
        DCombatCore core = state.Core;
        float distance = core.GetTargetDistance(core.SearchTarget, false);
        if (distance < 0 || core.BindChar.ActiveModel is not { } model) return;
        string action = distance <= minDist ? model.moveBackAction : distance >= maxDist ? model.moveForwardAction : ByChance();
        if (action.Length > 0 && !model.InAction(action)) model.PlayActionNow(action, true, StrafeFade, 0);

        string ByChance()
        {
            int draw = core.Random(0, Percent), sum = leftOdd;
            if (leftOdd >= 1 && draw < sum) return model.moveLeftAction;
            if (rightOdd >= 1 && draw < (sum += rightOdd)) return model.moveRightAction;
            if (forwardOdd >= 1 && draw < (sum += forwardOdd)) return model.moveForwardAction;
            return backOdd >= 1 && draw < sum + backOdd ? model.moveBackAction : model.DefaultAction;
        }
    }
}
