namespace Kazro.Client.Ui;

/// <summary>Awakens a buddy.</summary>
public class UI_Character_awake : Component
{
    public const int AWAKEN_MAX_LEVEL = 5;
}
