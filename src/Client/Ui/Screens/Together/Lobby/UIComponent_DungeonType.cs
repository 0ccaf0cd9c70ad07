namespace Kazro.Client.Ui;

/// <summary>A type of co-op dungeon, with a node for each of its difficulties.</summary>
public sealed class UIComponent_DungeonType : UIComponentBase
{
    const string _GVE_TYPE_ICON = "GVEType", _GVE_TYPE_DESC = "UI_GVE_switchTypeDesc";
    const int _NODE_OFFSET_Y = -70;

    public SceneObject uiObj_choose, uiObj_unchoose;
    public Sprite uiSprite_type;
    public Label uiLabel_typeChoose, uiLabel_typeUnchoose;
    /// <summary>What the nodes are copies of.</summary>
    public UINode_DungeonType uiNode_dungeon;
    public Transform trans_addTo;

    readonly List<UINode_DungeonType> _listNodeDungeon = [];

    public int Type { get; private set; } = -1;

    public override void Reset()
    {
        Type = -1;
        foreach (UINode_DungeonType node in _listNodeDungeon) Objects.DestroyNow(node.Object);
        _listNodeDungeon.Clear();
    }

    public void Init(int in_type, List<GameData_Level> levels)
    {
        Type = in_type;
        uiSprite_type.Source = UIAtlasMgr.UI_GVETeam.GetSprite(_GVE_TYPE_ICON + in_type);
        uiLabel_typeChoose.Text = uiLabel_typeUnchoose.Text = Localization.Get(_GVE_TYPE_DESC + in_type);
        foreach (GameData_Level level in levels)
        {
            SceneObject copy = Objects.Copy(uiNode_dungeon.Object, trans_addTo);
            copy.Name = $"Dungeon_{level.ID}";
            copy.Active = true;
            Misc.SetLayer(copy, trans_addTo.Object.Layer);
            GLMisc.SetLocalXY(copy.Transform, 0, _listNodeDungeon.Count * _NODE_OFFSET_Y);
            _listNodeDungeon.Add(copy.GetComponent<UINode_DungeonType>()!);
            _listNodeDungeon[^1].Init(level);
        }
        uiObj_choose.Active = false;
        uiObj_unchoose.Active = true;
    }

    public void Callback_choose(int in_type)
    {
        uiObj_choose.Active = in_type == Type;
        uiObj_unchoose.Active = in_type != Type;
        if (in_type == Type)
        {
            if (_listNodeDungeon is [var easiest, ..]) Coop.Rooms.NowDungeonId = easiest.LevelID;
            Coop.Lobby?.CB_refreshRoomList();
        }
        Callback_selectDungeonById(Coop.Rooms.NowDungeonId);
    }

    public void Callback_selectDungeonById(int in_levelId)
    {
        foreach (UINode_DungeonType node in _listNodeDungeon) node.Callback_choose(in_levelId);
    }

    public void CB_click() => Coop.Lobby?.Callback_chooseDungeonType(Type);
}
