namespace Kazro.Client.World;

/// <summary>
/// Beside a trigger of the kind "Generic": switches an object on when the player presses the trigger's key, or when aided battle
/// has led the fighter there.
/// </summary>
public sealed class WorldLever : Component
{
    /// <summary>Metres from which it can be struck.</summary>
    const float Reach = 2;

    public SceneObject pulled;

    public void Message_TriggerCustom() => pulled.Active = true;

    protected override void Update()
    {
        if (pulled.Active || !Singleton<DCombatSetting>.Get().InAidedBattle) return;
        DCombatManager combat = Singleton<DCombatManager>.Get();
        if (combat.GetManualCombatTeam()?.GetStagedCombater() is not { BindChar: { } hero } fighter) return;
        if (hero.Distance(Object.Transform.Position) > Reach) return;
        combat.ManualAttack(fighter, (int)ControlButton.X, pressButton: true);
        combat.ManualAttack(fighter, (int)ControlButton.X, pressButton: false);
        Message_TriggerCustom();
    }
}
