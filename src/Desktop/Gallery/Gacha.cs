using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The pools, their rules, the letter, and results that are only shown: nothing is drawn.</summary>
static class GachaSamples
{
    const int City = 1, Limited = 2, Stairs = 3;

    static UI_Gacha Screen => Client.Ui.UI_Gacha.Open!;

    public static IEnumerator UI_Gacha() => Choose(City);
    public static IEnumerator UI_Gacha__limited() => Choose(Limited);
    public static IEnumerator UI_Gacha__stages() => Choose(Stairs);
    public static IEnumerator UI_Gacha__cost() => Choose(City, static () => Screen.Callback_gacha(10));
    public static IEnumerator UI_Gacha__letter() => Choose(City, static () => Screen.GotoPageSignDirectly(1));
    public static IEnumerator UI_Gacha_detail() => Choose(City, static () => Screen.Callback_detail());
    public static IEnumerator UI_Gacha_stage_detail() => Choose(Stairs, static () => Screen.Callback_detail());

    public static IEnumerator UI_Gacha_result() => Reveal(Name_UI.UI_Gacha_result, 5, 3007);
    public static IEnumerator UI_Gacha_result__scene() => Reveal(Name_UI.UI_Gacha_result, 1.2f, 3007);
    public static IEnumerator UI_Gacha_result_noAnim() =>
        Reveal(Name_UI.UI_Gacha_result_noAnim, 6, 22, 2111, 132, 3106, 2221, 152, 3104, 2131, 142, 2141);
    public static IEnumerator UI_Gacha_result_noAnim__attackCore() => Reveal(Name_UI.UI_Gacha_result_noAnim, 1.5f, 2112);
    public static IEnumerator UI_Gacha_result_noAnim__lifeCore() => Reveal(Name_UI.UI_Gacha_result_noAnim, 1.5f, 2213);
    public static IEnumerator UI_Gacha_result_noAnim__item() => Reveal(Name_UI.UI_Gacha_result_noAnim, 1.5f, 22);

    static IEnumerator Choose(int pool, Action? then = null)
    {
        bool isChosen = false;
        Open(Name_UI.UI_Gacha);
        yield return Settle();
        UIMgr.CmdUI<UICmd_UI_Gacha__selectPool>.Send(pool, true, () => isChosen = true);
        yield return Wait.Until(() => isChosen);
        then?.Invoke();
    }

    static IEnumerator Reveal(string screen, float seconds, params int[] items)
    {
        yield return Choose(City);
        Open(screen);
        UIMgr.CmdUI<UICmd_UI_GachaResult__setContent>.Send([.. Items(items)]);
        yield return Wait.Seconds(seconds);
    }
}
