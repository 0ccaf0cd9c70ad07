/*
 * Measures what a reward and the summing of attributes cost a player with 1,000 items and 30
 * buddies. Run writes small tables into memory, serves them through Assets.Source, and fills the
 * master player's bag, buddies and talents straight from protocol data. The reward is then held
 * against LookThroughBag and against a time limit, while the sums may allocate nothing. Ids in the
 * tables, the bag and Info have to fit together, so a change to one needs a look at the others.
 */
using Kazro.Client.Framework;
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.World;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.Benchmarks;

/// <summary>A reward that reaches a full bag, up to the last red dot; and the sums of what buddies fight with.</summary>
public static class PlayerBenchmarks
{
    const int Buddies = 30, BagSize = 1000, RewardSize = 20;
    const double MostMilliseconds = 2;

    /// <summary>
    /// Encoded tables by asset path. WriteTables has to fill it before anything loads a table,
    /// because a path that is missing here yields an empty asset, not an error.
    /// </summary>
    static readonly Dictionary<string, byte[]> _tables = [];
    static bool _found;

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
        GameLoop.Start(new HeadlessPlatform { Files = new Folders(folder, folder, folder) });
        WriteTables();
        Assets.Source = static (path, _) => new TextAsset(_tables.GetValueOrDefault(path, []));
        GLMisc.Init();
        // Puts a city world in place by reflection, without loading a scene.
        Misc.SetFieldRefl("_currentWorld", new SceneObject("World").AddComponent<WorldSceneMgr>(),
            new WorldSceneMgr.World(new GameData_World { type = (int)WorldType.City }));
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        // The remainder spreads the bag over the 100 item rows, ten items to each: item 99 uses
        // row 100, and item 100 uses row 1.
        master.PackageSubSystem.ProtoPhrase_itemList([.. Enumerable.Range(1, BagSize)
            .Select(i => new ProtoData_Item
            {
                itemId = i,
                cItemId = i % 100 + 1,
                itemNum = 1,
                level = 3,
                attr1 = 1,
                attr2 = 2,
            })]);
        master.BuddySubSystem.Refresh([.. Enumerable.Range(1, Buddies).Select(Info)], 1);
        master.BuddySubSystem.ProtoParse_talent(
            [.. Enumerable.Range(1, Buddies).Select(i => new ProtoData_TalentGetList { buddy_id = i, talent_data = [1, 2, 3] })]);
        Singleton<HintUIManager>.Get();

        // Copies of items that the bag already holds, so the reward names known ids and doesn't
        // share its objects with the bag.
        ProtoData_Item[] reward =
            [.. master.PackageSubSystem.ListPlayerItem.Take(RewardSize).Select(item => new ProtoData_Item(item))];
        // The frame belongs to the work, so that whatever the update puts off until then is timed
        // as well.
        Action give = () =>
        {
            master.PackageSubSystem.UpdateData_numIncrease(reward);
            GameLoop.RunFrame();
        };
        Ratio.Report("data.reward", 1.5, give, () => LookThroughBag(master));
        Ratio.ReportTime("data.reward (ms)", MostMilliseconds, give);

        // Made outside the measured action, since its own allocation would otherwise count against
        // a limit of zero bytes.
        var sum = new CharacterAttribute();
        Ratio.ReportAllocation("data.attributes", () =>
        {
            foreach (Buddy buddy in master.BuddySubSystem.Collection!) buddy.AddAttributes(sum);
        });

        SingletonPool.DestroyAll();
        GameLoop.Shutdown();
        Assets.Source = null;
        Directory.Delete(folder, true);
    }

    /// <summary>The plain way to find better things to wear: what everything in the bag gives, for each buddy.</summary>
    static void LookThroughBag(MasterPlayer master)
    {
        // This makes 30 * 1,000 = 30,000 lookups. Storing the comparison in a field keeps their
        // results in use.
        for (int buddy = 0; buddy < Buddies; buddy++)
            foreach (ProtoData_Item item in master.PackageSubSystem.ListPlayerItem)
                _found |= GLMisc.GetEquipGemAttributes(item).Get(CharacterAttribKey.Attack) > buddy;
    }

    /// <summary>
    /// Ten ids are set aside per buddy, so no two share an item. Buddy 3 wears 31, 32, 34 and 35,
    /// and buddy 30 ends at 305, still inside the bag.
    /// </summary>
    static ProtoData_buddyInfo Info(int id) => new()
    {
        buddyid = id,
        exp = 50,
        awaken = 1,
        sel_characterid = id,
        core1 = id * 10 + 1,
        core2 = id * 10 + 2,
        gem1 = id * 10 + 4,
        gem5 = id * 10 + 5,
        character_list = [new ProtoData_buddyInfoCharData { characterid = id, sel_skill = [1, 2, 3],
            skill = [.. Enumerable.Range(1, 3)
                .Select(skill => new ProtoData_buddyInfoCharSkillData { id = skill, lvl = 1, s = 1 })] }],
    };

    static void WriteTables()
    {
        EnumItemType[] types = [EnumItemType.CoreAttack, EnumItemType.CoreLife, EnumItemType.Force, EnumItemType.GemTriangle,
            EnumItemType.GemSquare, EnumItemType.Gift, EnumItemType.ShardBuddy];
        // The types repeat every seven rows, starting with CoreLife at row 1, and rare runs from 1
        // to 5.
        Write(100, i => new GameData_Item { ID = i, itemType = (int)types[i % types.Length], rare = i % 5 + 1 });
        Write(100, i => new GameData_EquipCore { ID = i, itemId = i, classId = i % 4, baseHp = i, addHp = 1 });
        Write(100, i => new GameData_EquipForce { ID = i, itemId = i, classId = i % 4 });
        Write(100, i => new GameData_ItemEffect { ID = i, type = 4, ext1 = "999", value = 1_000_000 });
        Write(10, i => new GameData_EquipGem { ID = i, attributeType = i, attBase = i });
        Write(10, i => new GameData_Talent { ID = i, hp = i });
        // The buddy, its first character and that character's row share one id, as Info expects.
        Write(Buddies, i => new GameData_Buddy { ID = i, classid = i % 4, character = [i, .. new int[9]] });
        Write(Buddies, i => new GameData_Character { ID = i, skills = [1, 2, 3, .. new int[6]] });
        // Sixty rows make a block for one buddy: row 60 is buddy 2 at level 1 with exp 0, and row
        // 119 is the same buddy at level 60 with exp 5,900.
        Write(Buddies * 60, i => new GameData_BuddyExp { ID = i, buddyID = i / 60 + 1, level = i % 60 + 1, exp = i % 60 * 100 });
        Write(3, i => new GameData_Skill { ID = i });
        // The remainder picks the skill and the quotient its level: row 3 is skill 1 at level 2,
        // row 4 skill 2 at level 2.
        Write(60, i => new GameData_SkillLevel
        {
            ID = i,
            skillId = i % 3 + 1,
            skillLevel = i / 3 + 1,
            awakenLevel = 1,
            costItemId1 = i,
            costItemNum1 = 1_000_000
        });
    }

    /// <summary>
    /// Rows are numbered from 1 and written one after another. The key must match the path under
    /// which the table is loaded, which is "Bytes/" and the name of the row type.
    /// </summary>
    static void Write<T>(int count, Func<int, T> row) where T : DataBase
    {
        var writer = new TableWriter();
        for (int i = 1; i <= count; i++) row(i).Encode(writer);
        _tables["Bytes/" + typeof(T).Name] = writer.ToArray();
    }
}
