namespace Kazro.Client.Ui;

/// <summary>What the screens of fighting together all reach for.</summary>
static class Coop
{
    const string BUDDY_AWAKEN_TEXT = "BuddyAwakenLevel";

    public static MultiGroupPlayManager Rooms => Singleton<MultiGroupPlayManager>.Get();
    public static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    public static UI_GVETeam? Lobby => UIMgr.GetUI<UI_GVETeam>(Name_UI.UI_GVETeam);
    public static UI_GVETeam_TeamRoom? RoomScreen => UIMgr.GetUI<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom);

    /// <summary>By its layer: what is hidden so takes no touches, but its tasks go on.</summary>
    public static void Show(SceneObject node, bool shown) => Misc.SetLayer(node, shown ? Layers.MiddleUI : Layers.Hidden);
    public static bool IsShown(SceneObject node) => node.Layer == Layers.MiddleUI;

    public static string? RankName(int rank) => Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(rank)?.name;

    /// <summary>One without a character has neither face nor trait.</summary>
    public static void ShowBuddy(Buddy buddy, Sprite portrait, Sprite trait, Sprite awaken)
    {
        GameData_Character? row = buddy.BindChar.OrNull()?.Data;
        portrait.Source = row is null ? null : LevelLooks.Head(buddy);
        trait.Source = row is null ? null : LevelLooks.Trait($"{row.attackType}");
        awaken.Source = UIAtlasMgr.Common?.GetSprite(BUDDY_AWAKEN_TEXT + buddy.Awaken);
    }
}
