namespace Kazro.Client.Ui;

/// <summary>
/// A conversation, the newest line at the bottom. However long it is, six rows show it: they travel with the view.
/// </summary>
public abstract class MessageList<TRow> : Component where TRow : UIComponent_chat
{
    const int _MAX_WINDOW_LINE = 6;

    /// <summary>A row's own place lies so far below its top.</summary>
    const float _Y_POSITION_OFFSET_WHILE_MIN = 80;

    public Transform uiTrans_addTo;
    public Panel uiPanel;
    public ScrollView uiScrollView;
    /// <summary>Never shown: it measures the lines.</summary>
    public Label uiLabel_test;
    public Widget uiWidget_noMsg;
    /// <summary>As high as the whole conversation: the view scrolls by what it holds.</summary>
    public Widget uiWidget_length;

    /// <summary>Line k is shown by the row k mod their number, so that a step of the view fills only one anew.</summary>
    readonly List<TRow> _listComponent = [];
    readonly List<(MessageData_client Line, float Height)> _listData = [];
    int _nowBottomIndex = -1;
    /// <summary>Old lines that have gone since the list was filled.</summary>
    int _dropped;
    UI_Chat.EnumChatPage _chatType = UI_Chat.EnumChatPage.END;

    public IReadOnlyList<TRow> Rows => _listComponent;

    protected abstract float HeightOf(MessageData_client line);

    public void RefreshData(IEnumerable<MessageData_client?>? lines, UI_Chat.EnumChatPage chatType)
    {
        uiWidget_noMsg.Object.Active = false;
        if (lines is null) return;
        _chatType = chatType;
        ClearComponent();
        foreach (MessageData_client line in lines.OfType<MessageData_client>()) _listData.Add((line, HeightOf(line)));
        LinesChanged();
    }

    public virtual void CallBack_newMessage(MessageData_client? line)
    {
        if (line is null) return;
        // A window that stays open keeps no more than the chat itself does.
        if (_listData.Count >= MessageManager._MAX_MESSAGE_LINE)
        {
            _listData.RemoveAt(0);
            _dropped++;
        }
        _listData.Add((line, HeightOf(line)));
        // Who reads older lines keeps them before his eyes.
        if (BottomLine() != _listData.Count - 1)
        {
            float furthest = uiPanel.ViewSize.Y - _listData.Sum(static entry => entry.Height);
            uiScrollView.MoveBy(new Vector2(0, Math.Max(-_listData[^1].Height, furthest - uiScrollView.Position.Y)));
        }
        LinesChanged();
    }

    /// <summary>Back to the newest lines.</summary>
    public void ResetPanelPosition() => uiScrollView.ResetPosition();

    public void ClearComponent()
    {
        for (int i = _listComponent.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(_listComponent[i]);
        _listComponent.Clear();
        _listData.Clear();
        _nowBottomIndex = -1;
        _dropped = 0;
        uiWidget_length.Height = 0;
    }

    public void SetHeight(float height)
    {
        uiPanel.ClipRegion = uiPanel.ClipRegion with { W = height };
        GLMisc.SetLocalY(uiTrans_addTo, -height / 2);
    }

    protected override void Update() => updateDynamicPrefab(false);

    void LinesChanged()
    {
        while (_listComponent.Count < Math.Min(_MAX_WINDOW_LINE, _listData.Count)
            && GLMisc.GetUIComponent<TRow>(typeof(TRow).Name, uiTrans_addTo) is { } row)
        {
            _listComponent.Add(row);
        }
        uiWidget_length.Height = _listData.Sum(static entry => entry.Height);
        uiWidget_noMsg.Object.Active = _listData.Count == 0;
        updateDynamicPrefab(true);
    }

    /// <summary>The lowest line that hasn't left the view, as long as all rows find lines above it.</summary>
    int BottomLine()
    {
        int line = _listData.Count - 1;
        for (float top = uiScrollView.Position.Y + _listData[line].Height; top <= 0 && line >= _MAX_WINDOW_LINE;
            top += _listData[line].Height)
        {
            line--;
        }
        return line;
    }

    void updateDynamicPrefab(bool dataChanged)
    {
        if (_listComponent.Count == 0) return;
        int bottom = BottomLine();
        if (bottom == _nowBottomIndex && !dataChanged) return;
        _nowBottomIndex = bottom;
        float top = 0;
        for (int k = _listData.Count - 1; k > bottom - _listComponent.Count; k--)
        {
            top += _listData[k].Height;
            if (k > bottom) continue;
            TRow row = _listComponent[(k + _dropped) % _listComponent.Count];
            if (row.Line != _listData[k].Line) row.Init(_listData[k].Line, _chatType);
            if (row.Index != k)
            {
                row.Index = k;
                row.Object.Name = $"{typeof(TRow).Name}_{k}";
            }
            GLMisc.SetLocalXY(row.Transform, 0, top - UIComponent_chat.MIN_HEIGHT + _Y_POSITION_OFFSET_WHILE_MIN);
        }
    }
}
