namespace Kazro.Client.Ui;

/// <summary>What awaits the player in a level.</summary>
public class UI_LevelEntrance : Component
{
    public static void TryEnterLevel(int in_levelId) { }
}
