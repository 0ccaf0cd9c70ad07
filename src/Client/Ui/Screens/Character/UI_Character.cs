namespace Kazro.Client.Ui;

/// <summary>The buddies and all that can be done for them.</summary>
public class UI_Character : Component
{
    /// <summary>The buddies that the game shows, also those that the player doesn't have.</summary>
    public static List<GameData_Buddy> GetAllBuddyData()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Buddy> rows);
        return rows.FindAll(static row => row.classid > 0 && GlobalConfig.OpendBuddyId.Contains(row.ID));
    }

    public void CallBack_chooseBuddy(Buddy? in_choosed) { }
    /// <summary>Chooses who takes a seat of the team.</summary>
    public void CallBack_joinTeam(Buddy? in_buddy, bool b_isLocked) { }
    public void CB_upgrade() { }
    public void CB_core() { }
    public void CB_skill() { }
    public void CB_talent() { }
    public void CB_awake() { }
    public void BackRefreshUI() { }
    /// <summary>Nothing is unfolding.</summary>
    public bool IsNormalState() => false;
    public bool IsUIContentShow() => false;
    /// <summary>Makes the rows of the buddies.</summary>
    public void Refresh_buddyList(bool in_show) { }
}
