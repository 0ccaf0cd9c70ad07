namespace Kazro.Client.Ui;

/// <summary>A card of the commission board. Each kind has those of the parts below that its layout binds.</summary>
public abstract class CommissionRow : UIComponentBase
{
    const int BriefPlayer = 1;

    public Label uiLabe_title, uiLabel_target;
    public SceneObject[] uiArrObj_star = [];

    /// <summary>The other player.</summary>
    [Optional] public UIComponent_portrait? uiScript_portrait;
    [Optional] public SceneObject? uiObj_friend;
    [Optional] public Label? uiLabe_headName;
    /// <summary>What the executor gets.</summary>
    [Optional] public Sprite? uiSprite_rewardIcon;
    [Optional] public ItemTipTrigger? uiScript_itemTip;
    [Optional] public Label? uiLabel_rewardText;
    /// <summary>Of a commission that somebody is at.</summary>
    [Optional] public Label? uiLabel_time, uiLabel_targetProgress;

    int _playerId, _shownSeconds;
    long _takenAt;

    public override void Reset()
    {
        _playerId = 0;
        _takenAt = 0;
        _shownSeconds = -1;
        uiLabe_title.Text = uiLabel_target.Text = "";
        uiLabel_time?.Text = "";
        uiLabe_headName?.Text = "";
        uiScript_itemTip?.Reset();
    }

    public void CB_chat()
    {
        if (_playerId != 0) UIComponent_chat.ShowPlayerPopWindow(_playerId);
    }

    protected override void Update()
    {
        if (_takenAt == 0) return;
        int seconds = Commission.SecondsLeft(_takenAt);
        if (seconds != _shownSeconds) uiLabel_time!.Text = GLMisc.FormTimeString(_shownSeconds = seconds);
    }

    protected void ShowTask(TaskData? step, GameData_TaskDele? row)
    {
        Commission.ShowStars(uiArrObj_star, row);
        if (step is not null)
        {
            uiLabe_title.Text = step.name;
            uiLabel_target.Text = $"[000000]{step.stepIntro}[-]";
        }
        if (uiSprite_rewardIcon is null || Commission.Pair(row?.reward) is not var (item, count)) return;
        if (Belongings.ShowIcon(uiSprite_rewardIcon, item)) uiScript_itemTip!.Init(item, 0);
        uiLabel_rewardText!.Text = Commission.CountText(count);
    }

    /// <param name="takenAt">Unix milliseconds; 0 while nobody is at it.</param>
    protected void ShowProgress(string conditions, int status, long takenAt)
    {
        uiLabel_targetProgress!.Text = $"[000000]{Commission.Progress(conditions, status)}[-]";
        _takenAt = takenAt;
    }

    protected void ShowPlayer(int userId)
    {
        _playerId = userId;
        uiObj_friend!.Active = Singleton<FriendManager>.Get().IsFriend(userId);
        uiScript_portrait!.Init(EnumPortraitType.Other, 0, 0);
        Singleton<PlayerManager>.Get().GetPlayerAsync(userId, player =>
        {
            if (!this.IsAlive() || _playerId != userId) return;  // the row shows another commission by now
            uiLabe_headName?.Text = StrangerText.Plain(player.Name);
            uiScript_portrait.Init(EnumPortraitType.Other, player.Portrait_headId, player.Portrait_frameId);
        }, BriefPlayer);
    }

    /// <summary>Asks first. The action must hold its ids itself: the list may be built anew while the question stands.</summary>
    protected void Confirm(string questionKey, Action<UI_TaskDelegate> action, bool prefersNo = false) =>
        UI_PopConfirm.Ask(GLMisc.Format(Localization.Get(questionKey), uiLabe_title.Text), () =>
        {
            if (Commission.Board is { } board) action(board);
        }, prefersNo);
}
