namespace Kazro.Client.Ui;

/// <summary>The picture of the chosen activity, and why it is closed if it is.</summary>
public sealed class ActivityNowIntro : Component
{
    const int _ACTUP_POSY1 = -52, _ACTUP_POSY2 = -139;

    public TextureWidget uiTexture_iconBg;
    public SceneObject uiObj_lock, uiObj_btnUp, uiObj_actUp;
    public Label uiLabel_lockText, uiLabel_people;
    /// <summary>For one player, and for several.</summary>
    public Sprite uiSprite_people1, uiSprite_people2;

    int _levelId;

    /// <summary>From which day to which.</summary>
    public static string getTimeStr1(ProtoData_Activity_ActivityData? in_activity) =>
        in_activity is null
            ? ""
            : $"{Misc.Timestamp2FormattedString(in_activity.start_date, "yyyy/MM/dd")} - "
                + $"{Misc.Timestamp2FormattedString(in_activity.end_date, "yyyy/MM/dd")}";

    /// <summary>The hours of each day.</summary>
    public static string getTimeStr2(ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_activity is null) return "";
        string first = Hours(in_activity.daily_start_date1, in_activity.daily_end_date1);
        return in_activity.daily_start_date2.Length == 0
            ? first
            : $"{first}, {Hours(in_activity.daily_start_date2, in_activity.daily_end_date2)}";

        static string Hours(string start, string end) =>
            $"{Misc.TimeString2FormartedString(start, "HH:mm")} - {Misc.TimeString2FormartedString(end, "HH:mm")}";
    }

    /// <returns>Whether the activity is open to the player now.</returns>
    public bool Init(ProtoData_Activity_ActivityData? activityData)
    {
        uiLabel_lockText.Alpha = 1;
        return refreshData(activityData);
    }

    public bool refreshData(ProtoData_Activity_ActivityData? activityData)
    {
        if (activityData is not { } activity) return false;
        _levelId = activity.level_id;
        uiObj_btnUp.Active = checkHasGainUp();
        uiObj_actUp.Active = checkHasActUp();
        GLMisc.SetLocalY(uiObj_actUp.Transform, uiObj_btnUp.Active ? _ACTUP_POSY2 : _ACTUP_POSY1);
        ShowLock(activity);
        UIMgr.LoadUITexture(Name_UI.UI_Activity, activity.icon_name, uiTexture_iconBg, true);
        uiSprite_people1.Object.Active = activity.group_type == 0;
        uiSprite_people2.Object.Active = activity.group_type == 1;
        uiLabel_people.Text = Localization.Get(activity.group_type == 0 ? "UI_Activity__single" : "UI_Activity__multi");
        return !uiObj_lock.Active;
    }

    public bool checkHasGainUp() => GLMisc.GetNowTimeGainsOfLevel(_levelId) is { Count: > 0 };
    public bool checkHasActUp() => LevelRows.Find(_levelId) is { actRewardType.Length: > 0 };

    public void CB_clickClearanceLock()
    {
        if (HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Clearance_inclevel))
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Clearance_challenge);
    }

    public void CB_gain()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DungeonGain);
        UIMgr.CmdUI<UICmd_UI_DungeonGain__SetContent>.Send(_levelId);
    }

    void ShowLock(ProtoData_Activity_ActivityData activity)
    {
        bool isTooHigh = Singleton<PlayerManager>.Get().Master?.ClearanceSubSystem.Level < activity.level_limit;
        uiObj_lock.Active = isTooHigh || !Singleton<ActivityManager>.Get().IsValidInCurrentTime(activity);
        if (!isTooHigh) uiLabel_lockText.Text = Localization.Get("Code_UI_FloatText__activityNotOpen");
        else if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(activity.level_limit) is { } rank)
            uiLabel_lockText.Text = LevelLooks.Text("Code_ActivityPage__unlockLevel", rank.name);
    }
}
