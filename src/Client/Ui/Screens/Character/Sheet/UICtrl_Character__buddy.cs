namespace Kazro.Client.Ui;

/// <summary>
/// The sheet's strip: the team being formed first, then the player's buddies in the chosen order, then those still to be had.
/// </summary>
public sealed class UICtrl_Character__buddy : BuddyStrip<UIComponent_buddy>
{
    public void RefreshData(List<GameData_Buddy>? listAllBuddy, Buddy[]? in_arrBuddy, Buddy?[]? in_BuddyTeam, int in_buddyId)
    {
        ClearComponent();
        ResetPanelPosition();
        if (listAllBuddy is null || in_arrBuddy is null || UI_Character.Opened is not { } sheet) return;

        sortAllBuddyList(sheet, listAllBuddy, in_arrBuddy, in_buddyId);
        List<int> forbidden = Singleton<LevelDataManager>.Get().ForbidBidList;
        Buddy[] team = [.. (in_BuddyTeam ?? []).OfType<Buddy>()];
        foreach (Buddy member in team)
            if (listAllBuddy.Find(row => row.ID == member.ID) is { } row && !forbidden.Contains(row.ID)) Add(row, member, true);
        foreach (GameData_Buddy row in listAllBuddy)
        {
            if (Array.Exists(team, member => member.ID == row.ID) || forbidden.Contains(row.ID) || !checkBuddyFilted(sheet, row))
                continue;
            Buddy? owned = Array.Find(in_arrBuddy, buddy => buddy.ID == row.ID);
            if (owned is not null || GlobalConfig.OpendBuddyId.Contains(row.ID)) Add(row, owned, false);
        }
        if (_listComponent.Count == 0) return;

        if (RowOf(in_buddyId) is { } wanted)
        {
            wanted.CB_Click();
            return;
        }
        UIComponent_buddy chosen = RowOf(sheet.NowBuddy?.ID ?? 0)
            ?? (sheet.IsForEmptySeat ? _listComponent.Find(row => !team.Contains(row.MyBuddy) && CanJoin(row.MyBuddy)) : null)
            ?? _listComponent[0];
        chosen.CB_Click();
        CenterAtStep(chosen.Index);
    }

    public void SetChoose(int in_id)
    {
        foreach (UIComponent_buddy row in _listComponent) row.SetChoose(row.MyBuddy?.ID == in_id);
    }

    public void SetChooseByIndex(int in_idx)
    {
        foreach (UIComponent_buddy row in _listComponent) row.SetChoose(row.Index == in_idx);
    }

    /// <summary>Brings a row to the strip's start, as far as there are rows behind it.</summary>
    public void CenterAtStep(int in_index)
    {
        float x = _listComponent.Find(row => row.Index == in_index)?.Transform.LocalPosition.X ?? 0;
        float range = _listComponent.Count * _BUDDY_SLOT_OFFSET_X - uiScrollView.Size.X;
        if (range > 0) uiScrollView.MoveBy(new Vector2(Math.Max(-x, -range) + uiScrollView.Panel.ClipOffset.X, 0));
    }

    UIComponent_buddy? RowOf(int buddyId) => _listComponent.Find(row => row.MyBuddy?.ID == buddyId);

    /// <summary>An empty seat is for somebody who has none, or whom the player can still win.</summary>
    static bool CanJoin(Buddy? buddy) => buddy is not null
        && (GLMisc.GetBuddyOfMine(buddy.ID) is not null || GLMisc.GetItemEffectDataCanComposeBuddy(buddy.ID) is not null);

    // Tutorials find the first buddy as "UIComponent_buddy_0".
    void Add(GameData_Buddy data, Buddy? owned, bool inTeam) =>
        AddRow(data.ID - 1)?.Init(data, owned, _listComponent.Count - 1, inTeam);

    static bool checkBuddyFilted(UI_Character sheet, GameData_Buddy row) => UI_Character.FirstCharacterOf(row) is { } character
        && (sheet.TraitFilter == EnumTraitFilterType.None || (int)sheet.TraitFilter == character.attackType)
        && (sheet.ClassFilter == EnumClassFilterType.None || (int)sheet.ClassFilter == row.classid);

    static void sortAllBuddyList(UI_Character sheet, List<GameData_Buddy> rows, Buddy[] owned, int firstId)
    {
        GameData_Buddy[] sorted = [.. rows.OrderBy(row => row.ID != firstId).ThenBy(row => Owned(row) is null)
            .ThenBy(row => Owned(row) is { } buddy ? KeyOf(buddy) * (sheet.AscMode == 1 ? 1 : -1) : 0)];
        rows.Clear();
        rows.AddRange(sorted);

        Buddy? Owned(GameData_Buddy row) => Array.FindLast(owned, buddy => buddy.ID == row.ID);

        int KeyOf(Buddy buddy) => sheet.Order switch
        {
            EnumOrderType.SingleComposite => CompositeValueCalculator.GetCompositeValue(buddy, 0),
            EnumOrderType.BuddyLevel => buddy.Level,
            EnumOrderType.AwakeLevel => buddy.Awaken,
            _ => 0,
        };
    }
}
