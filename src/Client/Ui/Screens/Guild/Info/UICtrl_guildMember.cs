using Member = Kazro.Client.Net.ProtoData_Guild__guildMember_info1;

namespace Kazro.Client.Ui;

/// <summary>The members of a guild, by rank. The chosen row opens, and those below it make room.</summary>
public sealed class UICtrl_guildMember() : WindowedList<UIComponent_guildMember, Member>(Pitch, rows: 8, rowsInView: 5.64f)
{
    const int Pitch = 110;

    /// <summary>Scrolling further closes the chosen row.</summary>
    const float ScrollThatCloses = 7;

    bool _enableClick, _hasChosen;
    float _lastY;

    public void RefreshData(Member[]? members, bool enableMemberClick)
    {
        _enableClick = enableMemberClick;
        _hasChosen = false;
        Rebuild(getSortedMemberList(members ?? []));
    }

    /// <summary>Within a rank those online first, then who has been away longest.</summary>
    public static IEnumerable<Member> getSortedMemberList(Member[] members) =>
        members.Where(static member => member is not null).OrderByDescending(static member => member.purview)
            .ThenBy(static member => UIComponent_guildMember.IsOnline(member) ? long.MinValue : member.offTime);

    /// <summary>Opens a member's row, or closes it when it is open; -1 closes all.</summary>
    public void CallBack_setChoosed(int userId)
    {
        UIComponent_guildMember? chosen = RowOf(userId) is { IsChoosed: false } closed ? closed : null;
        if (chosen is not null) MakeRoomBelow(findIndex(userId));
        _hasChosen = chosen is not null;
        _lastY = uiScrollView.Position.Y;
        PlaceRows();
        float shift = 0;
        foreach (UIComponent_guildMember row in Rows)
        {
            row.SetChoosed(row == chosen);
            row.Transform.LocalPosition += new Vector3(0, shift, 0);
            shift += row.GetMoreHeight();
        }
    }

    public void CallBack_removeUserId(int userId) => Remove(userId);

    public bool IsMasterOffManyDay() => WithRank(EnumGuildMemberClass.Master).Any(IsOffManyDay);

    public bool IsAllViceMasterOffManyDay() => WithRank(EnumGuildMemberClass.ViceMaster).All(IsOffManyDay);

    protected override void Update()
    {
        base.Update();
        if (_hasChosen && MathF.Abs(uiScrollView.Position.Y - _lastY) > ScrollThatCloses) CallBack_setChoosed(-1);
    }

    protected override int IdOf(Member member) => member.user_id;

    protected override void Fill(UIComponent_guildMember row, Member member, int index) => row.Init(member, _enableClick);

    static bool IsOffManyDay(Member member) =>
        member.loginTime >= 1 && member.offTime > member.loginTime
        && TimeSpan.FromSeconds(Misc.GetServerTime_tsSec() - member.offTime).TotalDays
            > GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUILD_IMPEACH_DAY);

    IEnumerable<Member> WithRank(EnumGuildMemberClass rank) => _listItemData.Where(member => member.purview == (int)rank);

    // The player can't scroll to the buttons of the lowest row himself: that would close it.
    void MakeRoomBelow(int index)
    {
        float hidden = (index + 1) * Pitch - UIComponent_guildMember._MORE_HEIGHT_WHILE_CHOOSED
            - uiScrollView.Position.Y - uiPanel.ViewSize.Y;
        if (hidden <= 0) return;
        uiScrollView.MoveBy(new Vector2(0, hidden));
        updateDynamicItem(_cb_initItem);
    }
}
