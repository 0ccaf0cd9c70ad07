namespace Kazro.Client.Ui;

/// <summary>Lets the character walk to its task by itself.</summary>
public class UI_AutoMove : Component
{
    public static bool AutoMove { get; set; }

    public static void DeactiveAuto(bool force) { }
}
