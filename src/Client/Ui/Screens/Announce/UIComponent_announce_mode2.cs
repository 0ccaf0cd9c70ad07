using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>An event with goals, as the announcement screen shows it.</summary>
public class UIComponent_announce_mode2 : Component
{
    /// <summary>A goal, counted from 0; 1 when the event has no such goal.</summary>
    public static int GetMyBusinessCondGoal(int in_index, CSV_business in_csv) =>
        int.TryParse(in_csv.cond_val.Split('|').ElementAtOrDefault(in_index), CultureInfo.InvariantCulture, out int goal) ? goal : 1;
}
