namespace Kazro.Client.Ui;

/// <summary>Shows how far the download before the login has come.</summary>
public sealed class UI_Downloading : UIBase
{
    const float PortraitSeconds = 30;
    const int TagLength = 5;

    public Transform uiTrans_loading;
    public SceneObject uiObj_download;
    public Label uiLabel_downloadProgress, uiLabel_downloadTitle;
    public Sprite uiSprite_downloadProgressBar;
    public TextureWidget uiTex_bg;
    /// <summary>Rides on the end of the bar.</summary>
    public Transform uiObj_effect;
    public string bgTexPath = "";
    public LoadingPortrait portrait;

    float _lastChangePortrait;
    DownloadPace _pace;

    protected override void setupDelegateCmd() { }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_AssetBundleDownload>(ShowProgress);
        if (bgTexPath.Length > 0) uiTex_bg.Texture = Assets.Load<Texture>(bgTexPath);
        ShowPortrait();
    }

    protected override void Update()
    {
        base.Update();
        LoadingPortrait.Spin(uiTrans_loading);
        if (Now - _lastChangePortrait > PortraitSeconds) ShowPortrait();
    }

    void ShowPortrait()
    {
        if (portrait.ShowAny()) _lastChangePortrait = Now;
    }

    void ShowProgress(string bundleName, long processed, long total)
    {
        uiObj_download.Active = true;
        uiLabel_downloadTitle.Text = _pace.Stalls(processed)
            ? Localization.Get("UI_Loading__stalled").Replace("^", "")
            : TitleOf(bundleName);
        uiLabel_downloadProgress.Text = string.Format(Localization.Get("UI_Loading__downloadProgress"),
            DownloadPace.InMB(processed), DownloadPace.InMB(total));
        float part = (float)processed / total;
        uiSprite_downloadProgressBar.FillAmount = part;
        uiObj_effect.LocalPosition = new Vector3(part * uiSprite_downloadProgressBar.Width, 0, 0);
    }

    /// <summary>The folder, and a tag that tells files apart without naming them.</summary>
    static string TitleOf(string bundleName)
    {
        if (bundleName.Length == 0) return "";
        int slash = bundleName.IndexOf('/');
        (string folder, string file) = slash < 0 ? ("", bundleName) : (bundleName[..slash], bundleName[(slash + 1)..]);
        string tag = (file.StartsWith('!') ? file : Misc.Md5Sum(file)).ToUpperInvariant();
        return string.Format(Localization.Get("UI_Loading__downloadTitle"), folder, tag[..Math.Min(TagLength, tag.Length)]);
    }
}
