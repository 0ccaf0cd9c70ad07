namespace Kazro.Client.Ui;

/// <summary>The guild.</summary>
public class UI_Guild : Component
{
    /// <summary>The player's guild as the server told it last, none outside one.</summary>
    public static ProtoData_Guild__myGuildInfo? MyGuildInfo { get; }
}
