namespace Kazro.Client.Ui;

/// <summary>The bar over a player's head: name, rank, rating and title, and for a while what he says.</summary>
public sealed class UIComponent_playerName : UIComponentBase
{
    const float _TIME_CHAT_BUBBLE_SHOW = 3.5f;
    const int _MAX_LINE_LENGTH = 300, _MAX_TWO_LINE_LENGTH = 590;
    /// <summary>The bar follows the head up and down only when it moves farther than that: it shall not nod with every step.</summary>
    const float HeadMove = 0.1f;
    const float StandardDistance = 6, LeastSize = 0.3f, MostSize = 2.5f;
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

    int _userId, _masterUserId, _clearanceLevel, _lastCharId = -1, _curTitleID = -1;
    double _chatShowTime;
    bool _isShowBubble;

    static bool ShowsRating => Singleton<GameSettingManager>.Get().ShowSyntheticalValue;

    public override void Reset()
    {
        _userId = _masterUserId = 0;
        _isShowBubble = false;
        GLMisc.SetActive(uiObj_nodeName, true);
        GLMisc.SetActive(uiObj_nodeChatBubble, false);
    }

    public void Init(Player? in_player, int in_masteruserId)
    {
        if (in_player is null) return;
        (_userId, _masterUserId) = (in_player.UserID, in_masteruserId);
        bool isMaster = _userId == _masterUserId;
        // Nobody needs to read his own name.
        Write(uiLabel_name, isMaster ? "" : in_player.Name);
        if (in_player.ClearanceSubSystem is { } clearance && clearance.Level != _clearanceLevel)
        {
            _clearanceLevel = clearance.Level;
            UpdateClearanceLevel(Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(_clearanceLevel));
        }
        UpdateCompositeValue(isMaster ? in_player.CompositeValueSubSystem.GetCompositeValue(0, 0) : in_player.OnlineCompositeValue);
        ShowRating();
        ShowTitle(in_player.TitleID);
    }

    /// <summary>The step of each frame.</summary>
    public void UpdateInfo(Player? in_player)
    {
        if (in_player is null) return;
        if (in_player.BuddySubSystem.Main?.BindChar.OrNull() is { Data: { } data, ActiveModel: { } model }) Follow(model["v_hud"].Position, data.ID);
        if (_isShowBubble && Clock.RealTime - _chatShowTime > _TIME_CHAT_BUBBLE_SHOW)
        {
            GLMisc.SetActive(uiObj_nodeChatBubble, false);
            _isShowBubble = false;
            _chatShowTime = 0;
        }
        ShowRating();
        GLMisc.SetActive(uiLabel_clearanceLevel, !_isShowBubble);
        GLMisc.SetActive(uiSprite_rankTitle, !_isShowBubble);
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
    }

    public void UpdateClearanceLevel(GameData_ClearanceLevel? in_data)
    {
        if (in_data is not null) Write(uiLabel_clearanceLevel, in_data.name);
    }

    public void UpdateCompositeValue(int in_value) => Write(uiLabel_compositeValue, in_value.ToString());

    void Follow(Vector3 head, int charId)
    {
        float height = Transform.Position.Y;
        if (MathF.Abs(height - head.Y) > HeadMove || charId != _lastCharId)
        {
            height = head.Y;
            _lastCharId = charId;
        }
        Transform.Position = head with { Y = height };
        // Of about the same size on the screen, near and far.
        if (SceneSingleton<GameMain>.Get().OrNull()?.MainCamera.OrNull() is { } camera)
            Transform.LocalScale = new Vector3(Math.Clamp(Exact.Distance(camera.Transform.Position, head) / StandardDistance, LeastSize, MostSize));
    }

    void ShowRating()
    {
        bool shows = ShowsRating;
        GLMisc.SetActive(uiLabel_compositeValue, shows && !_isShowBubble);
        float alpha = shows ? 1 : 0;
        if (uiLabel_compositeValue.Alpha != alpha) uiLabel_compositeValue.Alpha = alpha;
    }

    void ShowTitle(int title)
    {
        if (title == _curTitleID) return;
        _curTitleID = title;
        if (title < 1) uiSprite_rankTitle.Source = null;
        else if (Singleton<DataHub>.Get().GetData<GameData_SortReward>(title) is { } row) uiSprite_rankTitle.Source = UIAtlasMgr.UI_Rank.GetSprite(row.icon);
    }

    static void Write(Label label, string text)
    {
        if (label.Text != text) label.Text = text;
    }
}
