namespace Kazro.Client.Ui;

/// <summary>An offer of the shop.</summary>
public class UIComponent_shop : Component
{
    /// <summary>How many the player's rank lets him buy, by a list of lowest and highest rank and limit.</summary>
    public static int GetMyLimit(string in_limit)
    {
        if (!Singleton<PlayerManager>.Valid()) return 0;
        int rank = Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;
        return GLMisc.ParseMultiVec3FromStr(in_limit).FindLast(entry => entry.x <= rank)?.z ?? 0;
    }
}
