using Lua;

namespace Kazro.Client.World;

/// <summary>
/// Runs the scripts of triggers, and is what they can do to the world: <c>LuaConfig.StartTimerAtTrigger(self, incomer, 30)</c>.
/// </summary>
public static class LuaConfig
{
    /// <summary>What scripts get as <c>self</c>. They can only hand it on.</summary>
    public static readonly Type[] combat_luawrap = [typeof(WorldTrigger)];

    static readonly LuaTable Bindings = new()
    {
        [nameof(PlayEffectAtCollision)] = Bind(static (trigger, call) => PlayEffectAtCollision(
            trigger, call.GetArgument<string>(1), call.GetArgument<float>(2), call.GetArgument<float>(3),
            call.GetArgument<float>(4))),
        [nameof(ActivateExtraButton)] = Bind(static (trigger, _) => ActivateExtraButton(trigger)),
        [nameof(AttackBaseEnterTrigger)] = Bind(static (trigger, call) => AttackBaseEnterTrigger(trigger, Incomer(call))),
        [nameof(DeceaseRoundAtTrigger)] = Bind(static (trigger, call) => DeceaseRoundAtTrigger(trigger, Incomer(call))),
        [nameof(StartTimerAtTrigger)] =
            Bind(static (trigger, call) => StartTimerAtTrigger(trigger, Incomer(call), call.GetArgument<int>(2))),
    };

    public static void ExecuteScript(WorldTrigger trigger, string scriptName, string funcName, object? incomer)
    {
        LuaTable script = Singleton<LuaScriptManager>.Get().GetTable(scriptName, false);
        LuaValue function = script[funcName];
        if (function.Type != LuaValueType.Function) return;
        script[nameof(LuaConfig)] = Bindings;
        script["self"] = LuaValue.FromObject(trigger);
        try
        {
            Singleton<LuaEnvironment>.Get().Call(function, incomer is null ? LuaValue.Nil : LuaValue.FromObject(incomer));
        }
        catch (Exception e)
        {
            Debug.LogError($"script {scriptName}, {funcName}: {e.Message}");
        }
    }

    /// <summary>Plays an effect where the trigger was touched, moved by x and z towards its middle.</summary>
    public static void PlayEffectAtCollision(WorldTrigger trigger, string effName, float x, float y, float z)
    {
        if (SceneSingleton<EffectMgr>.Get()?.PlayEffect(effName, trigger.Transform, null) is not { } effect) return;
        effect.CanRecycle = true;
        if (trigger.param.GetObject<Vector3?>(0) is not { } contact) return;
        Vector3 at = trigger.Transform.ToLocalPoint(contact);
        effect.Body.LocalPosition = at + new Vector3(at.X > 0 ? -x : x, y, at.Z > 0 ? -z : z);
    }

    public static void ActivateExtraButton(WorldTrigger trigger)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelCounter);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GroupRisk_assist);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GroupRisk_team);
    }

    public static void AttackBaseEnterTrigger(WorldTrigger trigger, object? incomer)
    {
        // A body that is thrown at the base, or sways at its rim as it falls, attacks nothing.
        if (incomer is Character fallen && Hud.Battle is { } battle && battle.GetValidCombater(fallen) is not { Alive: true })
            return;
        Signals.Find<Signal_Play_GroupRisk__AttackBase>()?.Invoke((incomer as Character)!);
    }

    public static void DeceaseRoundAtTrigger(WorldTrigger trigger, object? incomer) =>
        Signals.Find<Signal_Play_GroupRisk__RoundDecrease>()?.Invoke();
    public static void StartTimerAtTrigger(WorldTrigger trigger, object? incomer, int time) =>
        Signals.Find<Signal_Level__GroupRiskTimer>()?.Invoke(time);

    static LuaFunction Bind(Action<WorldTrigger, LuaFunctionExecutionContext> action) => new((call, _) =>
    {
        action(call.GetArgument<WorldTrigger>(0), call);
        return new(call.Return());
    });

    static Character? Incomer(LuaFunctionExecutionContext call) =>
        call.ArgumentCount > 1 && call.Arguments[1].TryRead(out Character found) ? found : null;
}
