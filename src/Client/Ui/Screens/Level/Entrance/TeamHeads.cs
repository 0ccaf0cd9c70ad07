namespace Kazro.Client.Ui;

/// <summary>Who is about to enter a level: heads from the left, the bonus of each, and the seats that the level closes.</summary>
public sealed class TeamHeads : Component
{
    const string GAIN_TYPE_ICON = "gainSign";

    public Sprite[] uiArrSprite_head = [], uiArrSprite_gain = [];
    public SceneObject[] uiArrObj_forbid = [];
    public bool showsGains = true;

    public void Show(int levelId, Buddy?[]? seats)
    {
        if (seats is null) return;
        Buddy[] seated = [.. seats.Take(Team.Seats).OfType<Buddy>()];
        int open = Singleton<LevelDataManager>.Get().LockNumber;
        for (int i = 0; i < Team.Seats; i++)
        {
            Buddy? buddy = seated.ElementAtOrDefault(i);
            uiArrSprite_head[i].Object.Active = buddy is not null;
            if (buddy is not null) uiArrSprite_head[i].Source = LevelLooks.Head(buddy);
            uiArrSprite_gain[i].Object.Active = GLMisc.CheckHasGainOfBuddy(levelId, buddy, out int strikeType) && showsGains;
            if (uiArrSprite_gain[i].Object.Active)
                uiArrSprite_gain[i].Source = UIAtlasMgr.Common?.GetSprite(GAIN_TYPE_ICON + strikeType);
            uiArrObj_forbid[i].Active = open >= 1 && i >= open;
        }
    }
}
