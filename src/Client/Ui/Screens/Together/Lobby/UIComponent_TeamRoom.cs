namespace Kazro.Client.Ui;

/// <summary>An open room: whose it is, what it plays, who is in it, and the way in.</summary>
public sealed class UIComponent_TeamRoom : UIComponentBase
{
    const string _JOINBTN_PUB = "JoinBtn_Pub", _JOINBTN_LOCK = "JoinBtn_Lock", _ROOMBG_PUB = "RoomBg_Pub",
        _ROOMBG_LOCK = "RoomBg_Lock";

    public UIComponent_portrait[] arrObj_player = [];
    public SceneObject[] arrObj_none = [];
    public SceneObject uiObj_lock;
    public Sprite uiSprite_bg, uiSprite_joinBtn;
    public Label uiLabel_roomName, uiLabel_dungeonType, uiLabel_dungeonDiff, uiLabel_rnk;

    GVETeam_teamRoom? _roomData;

    public override void Reset()
    {
        _roomData = null;
        uiLabel_dungeonType.Text = "";
        uiLabel_dungeonDiff.Text = "";
    }

    public void Init(GVETeam_teamRoom room)
    {
        _roomData = room;
        uiObj_lock.Active = room.hasPwd;
        uiSprite_joinBtn.Source = UIAtlasMgr.UI_GVETeam.GetSprite(room.hasPwd ? _JOINBTN_LOCK : _JOINBTN_PUB);
        uiSprite_bg.Source = UIAtlasMgr.UI_GVETeam.GetSprite(room.hasPwd ? _ROOMBG_LOCK : _ROOMBG_PUB);
        uiLabel_roomName.Text = StrangerText.Plain(room.teamName);
        uiLabel_rnk.Text = LevelLooks.Text("UI_GVE_rnkMinLimit",
            Coop.RankName(room.rnkLimit) ?? Localization.Get("UI_GVE_unknown"));
        if (LevelRows.Find(room.dungeonId) is { } level)
        {
            uiLabel_dungeonType.Text = level.name;
            uiLabel_dungeonDiff.Text = GLMisc.GetLevelDiffText(level.difficulty);
        }
        for (int i = 0; i < arrObj_player.Length; i++)
        {
            GVETeam_player? member = i < room.maxPlayer ? room.team.ElementAtOrDefault(i) : null;
            arrObj_player[i].Object.Active = member is not null;
            arrObj_none[i].Active = member is null && i < room.maxPlayer;
            if (member is not null) arrObj_player[i].Init(EnumPortraitType.Other, member.portrait, member.frame);
        }
    }

    public void CB_join()
    {
        if (_roomData is null) return;
        if (Coop.Master.ClearanceSubSystem.Level < _roomData.rnkLimit) UI_FloatText.Tell(Name_FloatText.RnkNoEnoughForRoom);
        else if (!Coop.Rooms.CheckItemEnough()) return;
        else if (_roomData.hasPwd) Coop.Lobby?.OpenVerify(_roomData);
        else Coop.Lobby?.Callback_prepareJoinRoomSelf(_roomData, "");
    }
}
