using System.Buffers.Binary;
using System.Text;
using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.Benchmarks;

/// <summary>Reading a configuration table and looking up its rows, against bare loops that do the same work.</summary>
public static class DataBenchmarks
{
    const int Rows = 20_000, LookUps = 2_000_000;

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        var writer = new TableWriter();
        for (int i = 1; i <= Rows; i++) new GameData_Skill { ID = i, name = "skill " + i, icon = "icon", cd = i }.Encode(writer);
        byte[] bytes = writer.ToArray();
        Assets.Source = (_, _) => new TextAsset(bytes);
        DataHub hub = Singleton<DataHub>.Get();
        hub.GetData<GameData_Skill>(1);

        Dictionary<int, GameData_Skill> bare = ReadBare(bytes);
        Ratio.Report("data.decode", 3, () => hub.Reload<GameData_Skill>(), () => ReadBare(bytes));
        Ratio.Report("data.lookup", 1.5, () => LookUp(hub), () => LookUp(bare));
        Singleton<DataHub>.Destroy();
        Assets.Source = null;
    }

    static long LookUp(DataHub hub)
    {
        long sum = 0;
        for (int i = 0; i < LookUps; i++) sum += hub.GetData<GameData_Skill>(i % Rows + 1)!.cd;
        return sum;
    }

    static long LookUp(Dictionary<int, GameData_Skill> rows)
    {
        long sum = 0;
        for (int i = 0; i < LookUps; i++) sum += rows[i % Rows + 1].cd;
        return sum;
    }

    static Dictionary<int, GameData_Skill> ReadBare(byte[] bytes)
    {
        var rows = new Dictionary<int, GameData_Skill>();
        int at = 0;
        while (at < bytes.Length)
        {
            var row = new GameData_Skill
            {
                ID = Int(), name = Text(), desc = Text(), descEffect = Text(), descEffect2 = Text(), icon = Text(),
                type = Int(), pressType = Int(), unlock = Int(),
            };
            for (int i = 0; i < 10; i++) row.action[i] = Int();
            row.coolDownType = bytes[at++];
            (row.cd, row.sp, row.dp, row.rp, row.qp) = (Int(), Int(), Int(), Int(), Int());
            for (int i = 0; i < 3; i++) (row.ConsumeItemId[i], row.ConsumeItemNum[i]) = (Int(), Int());
            (row.aloneConsumeItemId, row.aloneConsumeItemNum, row.tutorialId, row.videoName) = (Int(), Int(), Int(), Text());
            rows.Add(row.ID, row);
        }
        return rows;

        int Int() => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan((at += 4) - 4));

        string Text()
        {
            int length = 2 * BinaryPrimitives.ReadInt16LittleEndian(bytes.AsSpan(at));
            at += 2 + length;
            return length == 0 ? "" : Encoding.Unicode.GetString(bytes, at - length, length);
        }
    }
}
