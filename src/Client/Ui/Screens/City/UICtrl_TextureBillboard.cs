namespace Kazro.Client.Ui;

/// <summary>Shows the pictures that a tuning value names, separated by "|".</summary>
public sealed class UICtrl_TextureBillboard : PictureCycle
{
    public string GlobalConfigKey = "";

    protected override IReadOnlyList<string> ReadTextures() => GlobalConfig.GetStr(GlobalConfigKey).Split('|');
}
