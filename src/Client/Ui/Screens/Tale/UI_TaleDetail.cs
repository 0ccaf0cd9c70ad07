namespace Kazro.Client.Ui;

/// <summary>A side story.</summary>
public class UI_TaleDetail : Component
{
    public static bool IsTaleRewardCanGet(int in_taleId) => false;
}
