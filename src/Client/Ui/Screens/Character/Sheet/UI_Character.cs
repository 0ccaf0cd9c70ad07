using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>
/// The character sheet: every buddy that the game shows, and the ways to all that makes one stronger. It also picks a buddy for
/// a seat while a team is formed, and shares one in the chat.
/// </summary>
public sealed partial class UI_Character : CharacterPage
{
    public const string PREFIX_ATTACK_TYPE_PICTURE = "attack_type", PREFIX_ATTACK_TYPE_PICTURE_BATTLE_POSTFIX = "f",
        PREFIX_CLASS_PICTURE = "classid";
    const string _STATE_NORMAL = "normal", _STATE_SHARE_BUDDY = "shareBuddy", _STATE_SHARE_TALENT = "shareTalent",
        _STATE_SHOW_SHARE = "showShare";
    const float LoadPause = 0.1f;

    public UIStateController uiScript_state;
    public UICtrl_Character__buddy uiCtrl_buddy;
    public UICtrl_Character__order uiCtrl_order;
    public BuddyFigure uiScript_figure;
    public SceneObject uiObj_bottomBar, uiObj_btnJoin, uiObj_join, uiObj_move;

    readonly Dictionary<int, Buddy> _placeholders = [];
    Buddy? _nowBuddy, _teamBuddy;
    /// <summary>Shows again the buddy that somebody has shared; none while the sheet shows the player's own.</summary>
    Action? _showShared;

    public static UI_Character? Opened => UIMgr.GetUI<UI_Character>(Name_UI.UI_Character);

    public Buddy? NowBuddy => _nowBuddy;
    /// <summary>A team screen has opened the sheet for a seat where nobody sits.</summary>
    public bool IsForEmptySeat => Seats is not null && _teamBuddy is null;
    public EnumOrderType Order { get; set; }
    public EnumTraitFilterType TraitFilter { get; set; } = EnumTraitFilterType.None;
    public EnumClassFilterType ClassFilter { get; set; }
    /// <summary>1 for ascending.</summary>
    public int AscMode { get; set; }

    protected override string StartAnimation => "UI_Character_open";

    static UI_Team? Formation => UIMgr.GetUI<UI_Team>(Name_UI.UI_Team);
    static UI_GVETeam_TeamRoom? Room => UIMgr.GetUI<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom);
    static Buddy?[]? Seats =>
        Formation is { } formation ? formation.NowBuddyList : Room != null ? Master.TeamSubSystem.Current?.Standings : null;

    /// <summary>The buddies that the game shows, also those that the player doesn't have.</summary>
    public static List<GameData_Buddy> GetAllBuddyData() =>
        Rows<GameData_Buddy>().FindAll(static row => row.classid > 0 && GlobalConfig.OpendBuddyId.Contains(row.ID));

    /// <summary>The model that a buddy fights in, else the one of the city; -1 without any.</summary>
    public static int GetNowModelId(Buddy? in_buddy) =>
        in_buddy?.BindChar.OrNull() is { } character ? (character.GetModelData(1) ?? character.GetModelData(0))?.ID ?? -1 : -1;

    public static GameData_Character? FirstCharacterOf(GameData_Buddy buddy) =>
        Row<GameData_Character>(buddy.character.FirstOrDefault());

    public static AtlasSprite? TraitSprite(int trait) => UIAtlasMgr.Common?.GetSprite(PREFIX_ATTACK_TYPE_PICTURE + trait);

    public static AtlasSprite? ClassSprite(int classId) => UIAtlasMgr.Common?.GetSprite(PREFIX_CLASS_PICTURE + classId);

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Character__shareBuddy)(() => BeginSharing(_STATE_SHARE_BUDDY)));
        registerDelegateFunc((UICmd_UI_Character__shareTalent)(() => BeginSharing(_STATE_SHARE_TALENT)));
        registerDelegateFunc((UICmd_UI_Character__showShare)cmd_showShare);
    }

    public override void Init()
    {
        base.Init();
        _nowBuddy = null;
        _showShared = null;
        uiObj_btnJoin.Active = Formation != null || Room?.OpUserId == Master.UserID;
        uiScript_figure.ShowModel(false);
        uiScript_state.SetState(_STATE_NORMAL);
        uiObj_talentDot.Active = false;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiCtrl_order.Init();
        BeginTask(LoadFiguresAhead());
        if (Formation != null || Room != null) return;  // they go on to say which seat is meant
        Refresh_buddyList(0);
        uiCtrl_buddy.AnimateUI();
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        Formation?.CallBack_RefreshTeam();
        uiScript_figure.ShowModel(false);
    }

    public override void BackExtCallBack()
    {
        base.BackExtCallBack();
        Stop(ref _effect);
        Stop(ref _voice);
        Room?.Callback_setTeam(-1);
    }

    public override void HideUIContent()
    {
        base.HideUIContent();
        if (_effect != null) Misc.SetLayer(_effect.Object, Layers.Hidden);
    }

    public override void BackRefreshUI()
    {
        uiScript_figure.Reveal();
        uiObj_bottomBar.Active = true;
        if (_showShared is not null)
        {
            _showShared();
            return;
        }
        Refresh_buddyList(0);
        if (uiCtrl_buddy.Rows.Count == 0) Refresh_nowBuddy();  // else choosing a row has done it
    }

    public override void Term()
    {
        Stop(ref _effect);
        HintObject_Role__Buddy.SetActiveBuddy(null);
        base.Term();
        foreach (Buddy placeholder in _placeholders.Values) placeholder.Dispose();
        _placeholders.Clear();
    }

    internal override bool TakesBackKey()
    {
        if (!uiCtrl_order.Object.Active) return false;
        uiCtrl_order.CB_back();
        return true;
    }

    public bool IsNormalState() => uiScript_state.currentStateName == _STATE_NORMAL;

    /// <summary>Stands for a buddy that the player doesn't have, as long as the sheet is open.</summary>
    public Buddy PlaceholderOf(GameData_Buddy row) =>
        _placeholders.GetValueOrDefault(row.ID) ?? (_placeholders[row.ID] = new Buddy(row, null));

    /// <param name="in_buddyId">Comes first and is chosen; 0 for none.</param>
    public void Refresh_buddyList(int in_buddyId) =>
        uiCtrl_buddy.RefreshData(GetAllBuddyData(), Master.BuddySubSystem.Collection, Seats, in_buddyId);

    /// <summary>A team screen has opened the sheet for the seat where this buddy sits, or none.</summary>
    public void CallBack_joinTeam(Buddy? in_choosed, bool in_isLock)
    {
        _teamBuddy = in_choosed;
        if (in_choosed is not null)
        {
            uiObj_btnJoin.Active = !in_isLock;
            CallBack_chooseBuddy(in_choosed);
        }
        Refresh_buddyList(0);
    }

    public void CallBack_chooseBuddy(Buddy? in_choosed)
    {
        Buddy? old = _nowBuddy;
        _nowBuddy = in_choosed;
        _showShared = null;
        uiCtrl_buddy.SetChoose(in_choosed?.ID ?? 0);
        if (in_choosed is not null && in_choosed != old) PlayVoice(GetNowModelId(in_choosed));
        Refresh_nowBuddy();
        uiObj_move.Active = in_choosed is not null && in_choosed.ID == _teamBuddy?.ID;
        uiObj_join.Active = !uiObj_move.Active;
        if (in_choosed is null) return;
        HintObject_Role__Buddy.SetActiveBuddy(in_choosed);
        RefreshHints();
    }

    /// <summary>A row without a buddy was chosen.</summary>
    public void CallBack_chooseIndex(int in_idx)
    {
        if (in_idx < 0) return;
        uiCtrl_buddy.SetChooseByIndex(in_idx);
        _nowBuddy = null;
        Refresh_nowBuddy();
        HintObject_Role__Buddy.SetActiveBuddy(null);
        RefreshHints();
    }

    // Reading a figure and drawing it for the first time would be too much for one frame.
    IEnumerator LoadFiguresAhead()
    {
        foreach (Buddy buddy in Master.BuddySubSystem.Collection ?? [])
        {
            yield return Wait.Seconds(LoadPause);
            if (Row<GameData_Model>(GetNowModelId(buddy)) is { } row && SceneSingleton<ModelMgr>.Get() is { } models)
                models.ReadAhead(row.resPath, ModelType.Show);
        }
    }

    void BeginSharing(string state)
    {
        uiScript_state.SetState(state);
        setActiveCloseButton(false);
    }
}
