using Kazro.Client.Combat;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>Each place as its level begins, with what is said there.</summary>
static class PlaceSamples
{
    public static IEnumerator UI_ScenarioText() => Hear(1101);
    public static IEnumerator UI_ScenarioText__dusk() => Hear(1102);
    public static IEnumerator UI_ScenarioText__rain() => Hear(1103);
    public static IEnumerator UI_ScenarioText__night() => Hear(1104);
    public static IEnumerator UI_ScenarioText__storm() => Hear(1105);
    public static IEnumerator UI_ScenarioText__oldTown() => Hear(1201);
    public static IEnumerator UI_ScenarioText__snow() => Hear(1202);
    public static IEnumerator UI_ScenarioText__foundry() => Hear(1203);
    public static IEnumerator UI_ScenarioText__coldFoundry() => Hear(1204);
    public static IEnumerator UI_ScenarioText__cathedral() => Hear(103);
    public static IEnumerator UI_ScenarioText__harbour() => Hear(602);
    public static IEnumerator UI_ScenarioText__innerSquare() => Hear(102);

    /// <summary>Before one of the first vents, as it blows.</summary>
    public static IEnumerator UI_ScenarioText__traps()
    {
        yield return GameMain.RunTask(Hear(1103));
        DCombater hero = Singleton<DCombatManager>.Get().GetManualCombater()!;
        hero.BindChar!.SetLocation(new Vector3(-2, 0, 38.5f), hero.BindChar.Rotation);
        yield return Wait.Seconds(1.3f);
    }

    static IEnumerator Hear(int level)
    {
        GameMain.RunTask(LevelSamples.In(level, static () => { }));  // on a slow machine all is said before the level is calm
        while (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ScenarioText)) yield return null;
    }
}
