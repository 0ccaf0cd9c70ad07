namespace Kazro.Client.Helpers;

/// <summary>Follows links: short texts in tables and in what servers send that name a place in the game.</summary>
public static class HelperGotoUI
{
    public static void Go(string in_keyStr, bool switchUI) { }
}
