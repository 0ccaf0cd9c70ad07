namespace Kazro.Client.Ui;

/// <summary>Events and announcements.</summary>
public class UI_Announce : Component
{
    public enum PageType { GameEvent, GameAnnounce }

    public static List<CSV_business> GetPageTypeBusiness(PageType in_type) => [];

    /// <summary>The player's progress in an event, or none.</summary>
    public static ProtoData_business__list_userInfo? GetAnnounceInfo(int in_businessId) => null;
}
