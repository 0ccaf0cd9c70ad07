namespace Kazro.Client.Story;

// What only whole stories say: narration, calls, bosses, voices.
public partial class DramaAgent
{
    static uint _playedSfxId;

    public TreeStatus Dialog_clubTalk_pre([Names("text")] string in_text, [Names("text")] string in_name, int club_level,
        [Names("GameData_Model")] int model_id) =>
        Say(() => UIMgr.CmdUI_delay<UICmd_UI_ClearanceDialog__ShowText>(0, TextBegun).Send(Localization.Get(in_text),
            SpeakerName(in_name), model_id, GLMisc.GetModelPostfix(0), club_level, true));

    public TreeStatus Dialog_clubTalk() =>
        DoneIf(Awaited<UI_ClearanceDialog>(Name_UI.UI_ClearanceDialog)?.IsReadyToNextText == true && _textBeginShow);

    public TreeStatus Loading_drama_pre([Names("text")] string in_text) =>
        Say(() => UIMgr.CmdUI_delay<UICmd_UI_Dialog_fadeText__ShowText>(0, TextBegun).Send(in_text, true));

    public TreeStatus Loading_drama() =>
        DoneIf(Awaited<UI_Dialog_fadeText>(Name_UI.UI_Dialog_fadeText)?.IsReadyToNextText == true && _textBeginShow);

    public TreeStatus Loading_drama_choose_pre([Names("text")] List<string> in_option) =>
        Offer<UICmd_UI_Dialog_fadeText__ChooseBranch>(in_option, send => send(in_option));

    public TreeStatus Loading_drama_choose() =>
        DoneIf(TakeChoice(Awaited<UI_Dialog_fadeText>(Name_UI.UI_Dialog_fadeText)?.GetBrunchChooseIndex));

    /// <summary>Anything but 0 starts the game anew.</summary>
    public void Loading_drama_result(int in_result)
    {
        if (in_result != 0) Main?.Restart();
        else SceneSingleton<DebutMainMgr>.Get()?.LoadScenario(DebutMainMgr.EnumScenarioName.Intro);
    }

    public void Boss_talk([Names("text")] List<string> talk_string, List<Vector3> talk_time, bool dark_side)
    {
        UI_open(Name_UI.UI_ScenarioText);
        UIMgr.CmdUI<UICmd_UI_ScenarioText__SetContent>.Send(talk_string, talk_time, dark_side);
    }

    public void UI_bossShow([Names("GameData_Model")] int param0, [Names("text")] string param1,
        [Names("text")] string param2, int param3)
    {
        UI_open(Name_UI.UI_BossShow);
        UIMgr.CmdUI<UICmd_UI_BossShow__Init>.Send(param0, Localization.Get(param1), Localization.Get(param2), param3);
    }

    /// <summary>A voice; it cuts the one before off, also that of another story.</summary>
    public void Play_soundEffect([Names("sound")] string effect_name, float v_volume = 1, float v_pitch = 1)
    {
        if (SceneSingleton<BankAudioMgr>.Get() is not { } audio) return;
        if (_playedSfxId != 0) audio.StopSFX(_playedSfxId);
        _playedSfxId = 0;
        audio.PlaySFX(BankAudioMgr.Bus.SFX_Voice, effect_name, static id => _playedSfxId = id);
    }

    /// <summary>Not in use any more, but trees still ask for them.</summary>
    public void UI_textBoard_SetContent(string param0) { }
    public void UI_textBoard2_SetContent(int param0, string param1) { }
    public void UI_textBoard3_SetContent(string title, string text) { }
}
