namespace Kazro.Client.Ui;

/// <summary>Tells how the level's goals are doing, a line at a time. Of each kind of goal only the newest line counts.</summary>
public sealed class UI_LevelChallengeStarNotify : UIBase
{
    const float _TIME_UPDATE_AUTO_HIDE = 2;

    public Label uiLabel_text;
    public Sprite uiSprite_icon;

    readonly List<VecStrInt> _listText = [];
    int _nowType = -1;
    /// <summary>When the line shown has stayed long enough; none while there is nothing to wait for.</summary>
    float? _nextAt;

    /// <summary>Opens the screen, unless it is busy with other lines, and gives it one more.</summary>
    public static void Tell(int type, string text)
    {
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_LevelChallengeStarNotify))
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelChallengeStarNotify);
        UIMgr.CmdUI<UICmd_UI_LevelChallengeStarNotify__SetContent>.Send(type, text);
    }

    public override void Init()
    {
        base.Init();
        _nowType = -1;
        _nextAt = null;
        uiLabel_text.Text = "";
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_LevelChallengeStarNotify__SetContent)cmd_SetContent);

    protected override void Update()
    {
        base.Update();
        if (_nextAt is not { } due || Now < due) return;
        if (_listText is [var next, ..])
        {
            _listText.RemoveAt(0);
            ShowLine(next.y, next.x);
            return;
        }
        _nextAt = null;
        closeMe();
    }

    void cmd_SetContent(int in_type, string in_text)
    {
        _nextAt ??= Now;
        if (in_type == _nowType)
        {
            ShowLine(in_type, in_text);
            return;
        }
        _listText.RemoveAll(line => line.y == in_type);
        _listText.Add(new VecStrInt(in_text, in_type));
    }

    void ShowLine(int type, string text)
    {
        _nowType = type;
        uiLabel_text.Text = text;
        uiSprite_icon.SpriteName = type > DecidingGoal.NoticeType ? "aim" : "star_full";
        _nextAt = Now + _TIME_UPDATE_AUTO_HIDE;
    }
}
