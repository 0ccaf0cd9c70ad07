using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>Questions, messages and what else every feature uses.</summary>
static class CommonSamples
{
    public static void UI_PopConfirm() => Ask("「暁の翼」を脱退しますか？^脱退後24時間は他のギルドに加入できません。", true);
    public static void UI_PopConfirm__notice() => Ask("サーバーはメンテナンス中です。", false);
    public static void UI_PopConfirm__long() =>
        Ask(string.Concat(Enumerable.Repeat("装備を分解すると元には戻せません。強化に使った素材の一部が返却されます。", 6)), true);

    public static void UI_PopConfirm_helpText()
    {
        Open(Name_UI.UI_PopConfirm_helpText);
        UIMgr.CmdUI<UICmd_UI_PopConfirm_helpText__setContent>.Send("遊び方",
            string.Join("\n\n", Enumerable.Range(1, 12).Select(i => $"{i}．編成した三人で戦います。倒れた仲間は、ステージが終わるまで戦えません。")));
    }

    public static void UI_FloatText() => Say("設定を保存しました");
    public static void UI_FloatText__long() => Say("このアイテムは取引市場に出品中です。^出品を取り下げてからもう一度お試しください。");

    public static void UI_PopRewardDetail()
    {
        Open(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(Localization.Get("UI_TaskDelegate__bonus"), "依頼を期限までに終えると受け取れます。",
            Items(2, 521, 23, 402), true, true, true, "受け取る", null);
    }

    public static void UI_ColliderBlock() => Open(Name_UI.UI_ColliderBlock);
    public static void UI_Curtain() => Open(Name_UI.UI_Curtain);
    public static void UI_Curtain2() => Open(Name_UI.UI_Curtain2);

    static void Ask(string text, bool canRefuse)
    {
        Open(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("", text, static _ => { }, 0, canRefuse ? static _ => { } : null, 0);
    }

    static void Say(string text)
    {
        Open(Name_UI.UI_FloatText);
        UIMgr.CmdUI<UICmd_UI_FloatText__SetContent>.Send(Name_FloatText.CommonUse, text);
    }
}
