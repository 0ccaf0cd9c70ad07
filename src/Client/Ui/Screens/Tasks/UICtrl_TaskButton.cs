using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>A button of the city that shows how far a programme is, and leads to its page.</summary>
public sealed class UICtrl_TaskButton : Component
{
    const string _CITY_TASK_ICON = "CityIcon", KindName = "UI_City_programme";
    /// <summary>Kinds: the day's activity score, the first seven days, a season.</summary>
    const int DailyActive = 0, SevenDay = 1, Business = 2;

    /// <summary>What the count is of.</summary>
    [Optional] public Label? uiLabel_name;
    public Label uiLabel_prog;
    public Sprite uiSprite_icon;

    int _taskType = -1, _seasonId = -1;

    /// <param name="in_taskData">Kind, season, done, total.</param>
    public void Init(VecInt4 in_taskData)
    {
        _taskType = in_taskData.x;
        _seasonId = in_taskData.y;
        uiLabel_prog.Text = string.Create(CultureInfo.InvariantCulture, $"{in_taskData.z}/{in_taskData.w}");
        if (uiLabel_name != null) uiLabel_name!.Text = Localization.Get(KindName + _taskType);
        string? icon = _taskType == Business
            ? ClientCsvCacheSystem.Get_businessSeason(_seasonId)?.icon
            : _CITY_TASK_ICON + _taskType;
        if (icon is not null) uiSprite_icon.Source = UIAtlasMgr.Common?.GetSprite(icon);
    }

    public void CB_Click()
    {
        if (_taskType == Business && UIMgr.GetUI<UI_City>(Name_UI.UI_City) is null) return;
        switch (_taskType)
        {
            case DailyActive: Open(UI_TaskEveryDay.PageType.Active, 0); break;
            case SevenDay: Open(UI_TaskEveryDay.PageType.SevenDay, 0); break;
            case Business: Open(UI_TaskEveryDay.PageType.Business, _seasonId); break;
        }
    }

    static void Open(UI_TaskEveryDay.PageType page, int season)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaskEveryDay);
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__goPage>.Send((int)page, season);
    }
}
