/*
 * Checks the CSV dialect in which tables are authored. TableCsv.Read matches the header to the
 * fields of a row class, fills the rows and gathers errors with file, line and column. Besides
 * plain values a cell may hold lists, repeats and formulas, and an ID may stand for a range or
 * take after another row. TableReferences.Check then works across several tables that were already
 * read and adds its findings to their Errors.
 */
namespace Kazro.Client.Tests.Data;

public class TableCsvTests
{
    [Fact]
    public void Cells_fill_columns_arrays_and_single_elements()
    {
        TableCsv table = TableCsv.Read(typeof(GameData_Skill), """"
            ID,name,action,ConsumeItemNum[1],coolDownType
            # a comment
            5,"斬る, ""二度""",11 12*3,7,2
            """", "Skill.csv");

        Assert.Empty(table.Errors);
        var skill = (GameData_Skill)Assert.Single(table.Rows);
        Assert.Equal("斬る, \"二度\"", skill.name);
        // 12*3 repeats the 12 three times, and the places that the cell doesn't reach stay 0.
        Assert.Equal([11, 12, 12, 12, 0, 0, 0, 0, 0, 0], skill.action);
        // The header named element 1 only, so its neighbours keep their 0.
        Assert.Equal([0, 7, 0], skill.ConsumeItemNum);
        Assert.Equal(2, skill.coolDownType);
    }

    [Fact]
    public void A_range_makes_a_row_of_each_number()
    {
        // n runs from 1 to 3 and is added to 100 for the ID. The result of a formula is rounded at
        // the end: 50*1*1/3 is 16.67 and gives 17, where whole-number division would give 16.
        TableCsv table = TableCsv.Read(typeof(GameData_EquipForceLevel),
            "ID,level,exp\n100+1..3,=n,=50*n*n/3\n", "ForceLevel.csv");

        Assert.Empty(table.Errors);
        Assert.Equal([(101, 1, 17), (102, 2, 67), (103, 3, 150)],
            table.Rows.Cast<GameData_EquipForceLevel>().Select(row => (row.ID, row.level, row.exp)));
    }

    [Fact]
    public void A_row_takes_after_another_where_it_says_nothing_itself()
    {
        // The number after the < is the row to take after. An empty cell inherits, a dash empties
        // the text, and base is the other row's value: 40*1 and 40*2 for rows 11 and 12, 40+2 for
        // row 7.
        TableCsv table = TableCsv.Read(typeof(GameData_Character),
            "ID,name,desc,hp\n5,slime,soft,40\n10+1..2<5,,-,=base*n\n7<5,king,,=base+2\n", "Character.csv");

        Assert.Empty(table.Errors);
        Assert.Equal(["5 slime soft 40", "11 slime  40", "12 slime  80", "7 king soft 42"],
            table.Rows.Cast<GameData_Character>().Select(row => $"{row.ID} {row.name} {row.desc} {row.hp}"));
    }

    [Theory]
    [InlineData("ID\n7<8\n8", "Item.csv(2): ID: there is no row 8")]
    [InlineData("ID,colour\n1,2", "Item.csv(1): colour")]
    [InlineData("name\nx", "Item.csv(1): ID")]
    [InlineData("ID,name\n1,a\n\n2", "Item.csv(4): 1 cells")]
    [InlineData("ID,rare\n1,\"two\nlines\"\n2,x", "Item.csv(4): rare")]
    [InlineData("ID\n7\n7", "Item.csv(3): ID: 7 stands on line 2")]
    public void Errors_name_file_line_and_column(string text, string error) =>
        Assert.Contains(TableCsv.Read(typeof(GameData_Item), text, "Item.csv").Errors, found => found.StartsWith(error));

    [Fact]
    public void Keys_that_lead_nowhere_are_found_in_numbers_arrays_and_texts()
    {
        // Of the actions 5 exists, 0 means no key and 6 leads nowhere.
        TableCsv skills = TableCsv.Read(typeof(GameData_Skill), "ID,action,tutorialId\n1,5 0 6,0", "Skill.csv");
        TableCsv actions = TableCsv.Read(typeof(GameData_SkillAction), "ID\n5", "SkillAction.csv");
        // In this text the first number of a group is the skill key. The 2 is no skill either, but
        // as a second number it isn't looked up.
        TableCsv awaken = TableCsv.Read(typeof(GameData_BuddyAwaken), "ID,skillBonus\n1,1 2|9 1", "BuddyAwaken.csv");

        TableReferences.Check([skills, actions, awaken]);

        Assert.Equal("Skill.csv(2): action: there is no GameData_SkillAction 6", Assert.Single(skills.Errors));
        Assert.Equal("BuddyAwaken.csv(2): skillBonus: there is no GameData_Skill 9", Assert.Single(awaken.Errors));
    }
}
