/*
 * Builds a row for each part of cond_val between '|' signs: "10|20|50" gives goals 0, 1 and 2, and
 * an empty text still gives one row, since Split returns one empty part.
 */
namespace Kazro.Client.Ui;

/// <summary>The goals of an event, one below the other.</summary>
public abstract class GoalList<TRow>() : RowList<TRow>(columns: 1, stepX: 0, stepY: 188) where TRow : UIComponent_announce_mode2
{
    public void RefreshData(CSV_business row, ProtoData_business__list_userInfo progress, bool resetPosition)
    {
        if (resetPosition) ResetPanelPosition();
        ClearComponent();
        for (int goal = 0; goal < row.cond_val.Split('|').Length; goal++) AddRow(goal)?.Init(goal, row, progress);
    }
}

public sealed class UICtrl_announce_mode2 : GoalList<UIComponent_announce_mode2>;

public sealed class UICtrl_announce_mode5 : GoalList<UIComponent_announce_mode5>;
