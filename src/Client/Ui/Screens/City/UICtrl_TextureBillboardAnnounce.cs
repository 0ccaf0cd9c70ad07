namespace Kazro.Client.Ui;

/// <summary>Shows the pictures of the events that run.</summary>
public sealed class UICtrl_TextureBillboardAnnounce : PictureCycle
{
    protected override IReadOnlyList<string> ReadTextures() =>
        [.. UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameEvent).Select(static row => row.iconMenu)
            .Where(static icon => !string.IsNullOrEmpty(icon))];
}
