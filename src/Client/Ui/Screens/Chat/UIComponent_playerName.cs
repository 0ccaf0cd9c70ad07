namespace Kazro.Client.Ui;

/// <summary>The bar over a player's head: name, rank, rating and title, and for a while what he says.</summary>
public sealed partial class UIComponent_playerName : UIComponentBase
{
    const float _TIME_CHAT_BUBBLE_SHOW = 3.5f;
    const int _MAX_LINE_LENGTH = 300, _MAX_TWO_LINE_LENGTH = 590;
    static readonly Vector3 _LABEL_POSITION_CENTER = new(-7, 8, 0), _LABEL_POSITION_LEFT = new(-155, 4, 0);

    public SceneObject uiObj_nodeName;
    public Label uiLabel_name, uiLabel_clearanceLevel, uiLabel_compositeValue;
    public SceneObject uiObj_nodeChatBubble;
    public Label uiLabel_chat;
    /// <summary>Measures the text before it is broken into lines.</summary>
    public Label uiLabel_chatTest;
    /// <summary>The text is longer than what shows.</summary>
    public SceneObject uiObj_nodeChatDot;
    public Sprite uiSprite_rankTitle;

    int _userId, _masterUserId, _curTitleID = -1;
    double _chatShowTime;
    bool _isShowBubble;

    static bool ShowsRating => Singleton<GameSettingManager>.Get().ShowSyntheticalValue;

    public override void Reset()
    {
        _userId = _masterUserId = 0;
        _isShowBubble = false;
        _curTitleID = -1;  // its picture went when the bar was handed back
        GLMisc.SetActive(uiObj_nodeName, true);
        GLMisc.SetActive(uiObj_nodeChatBubble, false);
        ResetPlace();
    }

    public void Init(Player? in_player, int in_masteruserId)
    {
        if (in_player is null) return;
        _userId = in_player.UserID;
        _masterUserId = in_masteruserId;
        ShowName(in_player.Name);
        UpdateClearanceLevel(Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(in_player.ClearanceSubSystem.Level));
        UpdateCompositeValue(IsMaster
            ? in_player.CompositeValueSubSystem.GetCompositeValue(0, 0)
            : in_player.OnlineCompositeValue);
        ShowRating();
        ShowTitle(in_player.TitleID);
    }

    // Nobody needs to read his own name.
    public void ShowName(string name) => Write(uiLabel_name, IsMaster ? "" : StrangerText.Plain(name));

    /// <summary>The step of each frame.</summary>
    public void UpdateInfo(Player? in_player)
    {
        if (in_player is null) return;
        if (in_player.BuddySubSystem.Main?.BindChar.OrNull() is { Data: { } data, ActiveModel: { } model })
            Follow(model["v_hud"].Position, data.ID);
        if (_isShowBubble && Clock.RealTime - _chatShowTime > _TIME_CHAT_BUBBLE_SHOW)
        {
            GLMisc.SetActive(uiObj_nodeChatBubble, false);
            _isShowBubble = false;
            _chatShowTime = 0;
        }
        ShowRating();
        Show(uiLabel_clearanceLevel, !_isShowBubble);
        Show(uiSprite_rankTitle, !_isShowBubble);
        ShowTitle(in_player.TitleID);
    }

    public void ShowBubbleText(string in_text)
    {
        if (string.IsNullOrEmpty(in_text)) return;
        _chatShowTime = Clock.RealTime;
        UIComponent_chat.Refresh_msgText(in_text, "", uiLabel_chatTest, null, null, null, out _, 0);
        float width = uiLabel_chatTest.Width;
        bool isLong = width > _MAX_LINE_LENGTH;
        uiLabel_chat.Pivot = isLong ? Pivot.Left : Pivot.Center;
        uiLabel_chat.Transform.LocalPosition = isLong ? _LABEL_POSITION_LEFT : _LABEL_POSITION_CENTER;
        UIComponent_chat.Refresh_msgText(in_text, "", uiLabel_chat, null, null, null, out _, _MAX_LINE_LENGTH);
        GLMisc.SetActive(uiObj_nodeChatDot, width > _MAX_TWO_LINE_LENGTH);
        GLMisc.SetActive(uiObj_nodeName, true);
        GLMisc.SetActive(uiObj_nodeChatBubble, true);
        _isShowBubble = true;
        _isArranged = false;
    }

    public void UpdateClearanceLevel(GameData_ClearanceLevel? in_data)
    {
        if (in_data is not null) Write(uiLabel_clearanceLevel, in_data.name);
    }

    public void UpdateCompositeValue(int in_value) => Write(uiLabel_compositeValue, in_value.ToString());

    void ShowRating()
    {
        bool shows = ShowsRating;
        Show(uiLabel_compositeValue, shows && !_isShowBubble);
        float alpha = shows ? 1 : 0;
        if (uiLabel_compositeValue.Alpha != alpha) uiLabel_compositeValue.Alpha = alpha;
    }

    void ShowTitle(int title)
    {
        if (title == _curTitleID) return;
        _curTitleID = title;
        if (title < 1) uiSprite_rankTitle.Source = null;
        else if (Singleton<DataHub>.Get().GetData<GameData_SortReward>(title) is { } row)
            uiSprite_rankTitle.Source = UIAtlasMgr.UI_Rank.GetSprite(row.icon);
        _isArranged = false;
    }

    void Write(Label label, string text)
    {
        if (label.Text == text) return;
        label.Text = text;
        _isArranged = false;
    }

    void Show(Widget widget, bool show)
    {
        if (widget.Object.Active == show) return;
        widget.Object.Active = show;
        _isArranged = false;
    }
}
