/*
 * Feeds short CSV texts to ServerTable.Read and checks the typed rows, the keys that Links finds
 * in them and the errors. The first line of a text names the columns, and a line after it becomes
 * a row unless it is a comment or has an error. Bad input is collected in Errors instead of being
 * thrown.
 */
using System.Text;

namespace Kazro.Client.Tests.Data;

public class ServerTableTests
{
    static ServerTable Read(string name, string text) => ServerTable.Read(name, Encoding.UTF8.GetBytes(text), name + ".csv");

    [Fact]
    public void Columns_that_a_file_lacks_are_empty_and_keys_are_followed_in_numbers_rewards_and_letters()
    {
        // The groups between bars start with an item key: 21 and 22 become links, while the 0 of
        // the middle group leads nowhere and is passed over. The last number of a link is the line
        // of its row.
        ServerTable gifts = Read("Gift", "id,itemlist\n5,21 3 1 1|0 1|22 1");
        ServerData_Gift gift = Assert.IsType<ServerData_Gift>(Assert.Single(gifts.Rows));
        Assert.Equal((5, "", 0), (gift.id, gift.grants, gift.days));
        Assert.Equal([("GameData_Item", 21, 2), ("GameData_Item", 22, 2)], gifts.Links());

        ServerTable prizes = Read("ActivityAccuReward",
            "id,mail_itemlist\n# the arena\n1,\"[{\"\"type\"\":1,\"\"item_id\"\":510,\"\"item_num\"\":9}]\"");
        Assert.Equal([("GameData_Item", 510, 3)], prizes.Links());
        Assert.Equal("2 1",
            Assert.IsType<ServerData_SigninLimit>(Assert.Single(Read("SigninLimit", "id,reward_day20\n1,2 1").Rows))
                .reward_day(20));
    }

    [Theory]
    [InlineData("Gift", "id,items\n1,2", "Gift.csv(1): items: no such column in Gift")]
    [InlineData("Gift", "id,days\n1,7\n2", "Gift.csv(3): 1 cells under 2 columns")]
    [InlineData("Gift", "id,days\n1,week", "Gift.csv(2): days: \"week\" is no whole number")]
    [InlineData("Gifts", "id\n1", "Gifts.csv: src/Tables/server.txt describes no table Gifts")]
    public void Errors_name_file_line_and_column_and_their_rows_are_left_out(string table, string text, string error)
    {
        ServerTable read = Read(table, text);
        Assert.Equal(error, Assert.Single(read.Errors));
        // Id 2 occurs in the short row of the second case, whose complete row 1 brings no error of
        // its own.
        Assert.DoesNotContain(read.Rows, static row => row["id"] is 2L);
    }
}
