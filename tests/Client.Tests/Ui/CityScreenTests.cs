/*
 * Checks which world boss the city screen's button picks for a given time of day, from each boss's
 * one or two daily fights.
 */
namespace Kazro.Client.Tests.Ui;

public class CityScreenTests
{
    [Theory]
    [InlineData("11:00", 1)]  // none today yet: the first
    [InlineData("12:10", 1)]  // it fights now
    [InlineData("13:00", 2)]  // the next one
    [InlineData("19:00", 1)]  // its second time
    [InlineData("22:00", 1)]  // tomorrow's first
    public void TheBossButtonLeadsToTheNextFight(string now, int expected)
    {
        // The later boss comes first, so list order can't pass for time order. At 13:00, 15:00
        // comes before 20:00, so 2 wins.
        List<ProtoData_Activity_ActivityData> bosses =
        [
            new() { act_id = 2, daily_start_date1 = "15:00:00", daily_end_date1 = "15:30:00" },
            new()
            {
                act_id = 1,
                daily_start_date1 = "12:00:00",
                daily_end_date1 = "12:30:00",
                daily_start_date2 = "20:00:00",
                daily_end_date2 = "20:30:00",
            },
        ];
        Assert.Equal(expected, UI_City.NextWorldBoss(bosses, TimeSpan.Parse(now)));
        Assert.Null(UI_City.NextWorldBoss([], TimeSpan.Parse(now)));
    }
}
