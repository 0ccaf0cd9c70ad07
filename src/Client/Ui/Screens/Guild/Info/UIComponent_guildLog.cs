namespace Kazro.Client.Ui;

/// <summary>A day in the guild's log.</summary>
public sealed class UIComponent_guildLog : UIComponentBase
{
    const int _INTERVAL_SLOT = -110;

    public Label uiLabel_time;
    public Transform uiTrans_slotAddNode;
    /// <summary>A line, to be copied.</summary>
    public SceneObject uiObj_slotBase;

    readonly List<SceneObject> _listSlot = [];

    public override void Reset()
    {
        foreach (SceneObject slot in _listSlot) Objects.DestroyNow(slot);
        _listSlot.Clear();
    }

    public void Init(ProtoData_Guild__guildLog[] in_dayLogs, Proto_getUserDataBatch_userBriefData[] in_arrBrief)
    {
        uiLabel_time.Text = Misc.Timestamp2FormattedString(in_dayLogs[0].created_at / 1000, "yyyy/M/d");
        foreach (ProtoData_Guild__guildLog entry in in_dayLogs)
        {
            SceneObject slot = Objects.Copy(uiObj_slotBase, uiTrans_slotAddNode);
            slot.Active = true;
            slot.Transform.LocalPosition = new Vector3(0, _INTERVAL_SLOT * _listSlot.Count, 0);
            slot.GetComponentBelow<Label>(
                true)!.Text = Array.Find(in_arrBrief, user => user?.user_id == entry.receiver) is { } member
                ? UI_Guild_pageMyInfo__log.GetGuildLogText(member.user_name, entry.op, entry.purview)
                : "";
            _listSlot.Add(slot);
        }
    }

    /// <summary>How much further down the next day begins than after a single line.</summary>
    public int GetOffsetY() => Math.Max(0, _listSlot.Count - 1) * _INTERVAL_SLOT;
}
