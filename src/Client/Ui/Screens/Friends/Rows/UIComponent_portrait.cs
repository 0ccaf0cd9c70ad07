namespace Kazro.Client.Ui;

/// <summary>Whose picture a portrait shows.</summary>
public enum EnumPortraitType { Me, Other, System }

/// <summary>A player's picture in its frame.</summary>
public sealed class UIComponent_portrait : UIComponentBase
{
    const int DEFAULT_PORTRAIT_ID = 1, SYSTEM_PORTRAIT_ID = 3999;

    public Sprite uiSprite_head, uiSprite_frame;

    public override void Reset() { }

    /// <summary>
    /// The ids count only for <see cref="EnumPortraitType.Other"/>; unknown ones give the plain picture and frame.
    /// </summary>
    public void Init(EnumPortraitType in_type, int in_portraitId, int in_frameId)
    {
        (CSV_portrait? head, CSV_portrait? frame) = in_type switch
        {
            EnumPortraitType.System => (Row(SYSTEM_PORTRAIT_ID), PlainFrame),
            EnumPortraitType.Me => (GLMisc.GetMyPortrait(), GLMisc.GetPlayerPortraitFrame()),
            _ => (Row(in_portraitId) ?? Row(DEFAULT_PORTRAIT_ID), Row(in_frameId) ?? PlainFrame),
        };
        if (head is not null)
            uiSprite_head.Source = UIAtlasMgr.Portrait_y.GetSprite(PictureOf(head) + GlobalConfig.PORTRAIT_SUFFIX__ROUND);
        if (frame is not null) uiSprite_frame.Source = UIAtlasMgr.PortraitPlayer.GetSprite(PictureOf(frame));
    }

    static CSV_portrait? PlainFrame => Row(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_PORTRAIT_DEFAULT_BOX));

    static CSV_portrait? Row(int id) => GLMisc.GetPortraitOrFrameData(id);

    static string PictureOf(CSV_portrait row) => row.res.Split('|')[0];
}
