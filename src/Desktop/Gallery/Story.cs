/*
 * Shows the dialogue, choice and lesson screens with fixed content. Each sample opens its screen
 * first and then sends the command that fills it, so the order of the two steps matters.
 */
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>Talks, choices and lessons.</summary>
static class StorySamples
{
    /// <summary>
    /// Shared by both choice screens; the second one copies it into a longer list, so it stays at
    /// three entries.
    /// </summary>
    static readonly List<string> Answers = ["Debut_choose_1", "Debut_choose_2", "Debut_choose_3"];

    public static void UI_Dialog()
    {
        OpenAlone(Name_UI.UI_Dialog);
        UIMgr.CmdUI<UICmd_UI_Dialog__ShowText>.Send("水面に、知らない影が映っていたの。[D0306A]逆さま[-]のまま、こっちに手を振って――消えた。", "シオン", true);
    }

    public static void UI_Dialog_left()
    {
        OpenAlone(Name_UI.UI_Dialog_left);
        // Repeats one sentence four times to get a text long enough to fill the box. The command
        // is the same one UI_Dialog uses, so the screen that is open decides where the text
        // appears.
        UIMgr.CmdUI<UICmd_UI_Dialog__ShowText>.Send(string.Concat(Enumerable.Repeat("この街には、地図にない通りがある。行って、帰ってきた者は少ない。", 4)),
            "カゲロウ", true);
    }

    public static void UI_Dialog_choose()
    {
        OpenAlone(Name_UI.UI_Dialog_choose);
        UIMgr.CmdUI<UICmd_UI_Dialog_choose__ChooseBranch>.Send(Answers);
    }

    public static void UI_Dialog_screenChoose()
    {
        OpenAlone(Name_UI.UI_Dialog_screenChoose);
        UIMgr.CmdUI<UICmd_UI_Dialog_screenChoose__ChooseBranch>.Send([.. Answers, "Mina_choose_1"]);
    }

    public static void UI_Dialog_fadeText()
    {
        Open(Name_UI.UI_Dialog_fadeText);
        UIMgr.CmdUI<UICmd_UI_Dialog_fadeText__ShowText>.Send("UI_Debut_0_1", true);
    }

    public static void UI_Tutorial()
    {
        Open(Name_UI.UI_Tutorial);
        UIMgr.CmdUI<UICmd_UI_Tutorial__Init>.Send(Name_UI.UI_City, "Menu", true, "Lesson_chapter_2", false, 2, true);
    }

    public static void UI_TutorialVideo()
    {
        Open(Name_UI.UI_TutorialVideo);
        // This screen takes its video by the command named after UI_Telescreen, so a change to
        // that command reaches both.
        UIMgr.CmdUI<UICmd_UI_Telescreen__setContent>.Send("Video/city");
    }
}
