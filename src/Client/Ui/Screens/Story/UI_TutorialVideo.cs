namespace Kazro.Client.Ui;

/// <summary>Shows a lesson as a video, which can be stopped and seen again.</summary>
public sealed class UI_TutorialVideo : UIBase
{
    public UITelescreen uiteleTemp;
    public SceneObject uiObj_playBtn, uiObj_stopBtn;

    string _videoPath = "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Telescreen__setContent)cmd_setContent);

    void cmd_setContent(string videoName) => PlayVideo(videoName);

    /// <summary>Shows a clip from its beginning.</summary>
    public void PlayVideo(string videoPath)
    {
        if (string.IsNullOrEmpty(videoPath)) return;
        _videoPath = videoPath;
        uiteleTemp.Play(videoPath);
        ShowButtons(true);
    }

    public void StopVideo()
    {
        uiteleTemp.Stop();
        ShowButtons(false);
    }

    void ShowButtons(bool plays)
    {
        uiObj_playBtn.Active = !plays;
        uiObj_stopBtn.Active = plays;
    }

    public void CB_play() => PlayVideo(_videoPath);
    public void CB_close() => closeMe();
}
