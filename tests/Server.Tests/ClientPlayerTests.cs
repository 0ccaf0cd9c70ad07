/*
 * Lets a real client play against a test server, changes the player by experience, a core and
 * mail, and compares a text description of him before and after a restart. Describe reads the
 * client's own state, so equality means that the server stored what the first client held and that
 * the second rebuilt it. EnterCity must follow each login, because it sets up the world and the
 * hint signals that the checks rely on.
 */
using System.Text;
using Kazro.Client.Framework;
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.World;
using Kazro.Engine;
using Xunit;

namespace Kazro.Server.Tests;

using Buddy = Kazro.Client.Players.Buddy;

/// <summary>The player as the client holds him, with the game's own tables.</summary>
public sealed class ClientPlayerTests
{
    /// <summary>
    /// The latest state of each hint path, filled by the subscription in EnterCity. Reading a path
    /// that has not been signalled throws, so a missing hint fails the test too.
    /// </summary>
    readonly Dictionary<string, bool> _dots = [];

    [Fact, Logs("missing screen")]
    public void What_a_player_has_and_does_is_there_again_after_a_restart()
    {
        using TestServer server = new(AllOpen);
        string before;
        using (TestClient client = new(server))
        {
            client.Register("ミカ");
            EnterCity();
            MasterPlayer master = client.Master;
            Buddy hero = master.BuddySubSystem.Main!;
            Assert.True(master.Gold > 0 && master.PackageSubSystem.ListPlayerItem.Count > 3
                && master.TeamSubSystem.Current!.Captain == hero);
            Assert.True(_dots["menu/mail"] && _dots["menu/role/buddy[2]"]);

            // Level up.
            int level = hero.Level;
            ProtoData_Item food = master.PackageSubSystem.GetItemOfType(EnumItemType.ExpItem)[0];
            Proto_Package_consume fed = client.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl(),
                food.itemId, food.itemNum, hero.ID, 1);
            // The test applies the answer to the client's state by hand: first the used items,
            // then the experience, from which the level must come out as the server's lvl.
            master.PackageSubSystem.UpdateData_numDecrease(fed.USE_ITEMLIST);
            hero.Exp = fed.ADDEXP!.exp;
            Assert.True(hero.Level > level && hero.Level == fed.ADDEXP.lvl);

            // Wear a core.
            int attack = hero.BindChar!.GetAttributes().Get(CharacterAttribKey.Attack);
            // The attack value is read before the core is worn, as the check below compares
            // against it.
            long core = master.PackageSubSystem.GetItemOfType(EnumItemType.CoreAttack)[0].itemId;
            client.Send<Proto_Equip__newWear>(Proto_Equip__newWear.GetUrl(), hero.ID, new List<VecLongInt> { new(core, 1) });
            hero.EquipWear.UpdateData_coreWear(core, 1);
            Assert.True(hero.BindChar.GetAttributes().Get(CharacterAttribKey.Attack) > attack);

            // Take what came by mail.
            int gold = master.Gold;
            MailManager mail = Singleton<MailManager>.Get();
            TestClient.Until(() => mail.GetUnRead.Count > 0);
            mail.ReceiveALL();
            TestClient.Until(() => master.Gold > gold);
            // One more frame after the gold has arrived lets the mail hint catch up before it is
            // read.
            GameLoop.RunFrame();
            Assert.False(_dots["menu/mail"]);
            // Taken after the last change and before the client closes, so it holds all that the
            // restart must preserve.
            before = Describe(client);
        }
        server.Restart();
        using (TestClient client = new(server))
        {
            client.Login();
            EnterCity();
            Assert.Equal(before, Describe(client));
            Assert.False(_dots["menu/mail"]);
        }
    }

    /// <summary>The game's tables, but for the one that closes features.</summary>
    static void AllOpen(string folder)
    {
        AuthoredTables.Write(folder);
        // Has to follow Write, which puts this table into the folder.
        File.Delete(Path.Combine(folder, "server", "SystemOpen"));
    }

    void EnterCity()
    {
        // Puts a city world into the private field by reflection, so no scene has to be loaded.
        Misc.SetFieldRefl("_currentWorld", new SceneObject("World").AddComponent<WorldSceneMgr>(),
            new WorldSceneMgr.World(new Kazro.Tables.GameData_World { type = (int)WorldType.City }));
        // Called for its effect: the hint manager must exist before the mail list is refreshed and
        // the frame is run.
        Singleton<HintUIManager>.Get();
        Signals.Subscribe<Signal_Player__HintObjectInstigated>((path, state) => _dots[path] = state);
        bool listed = false;
        Singleton<MailManager>.Get().Refresh(() => listed = true);
        TestClient.Until(() => listed);
        GameLoop.RunFrame();
    }

    static string Describe(TestClient client)
    {
        MasterPlayer master = client.Master;
        var text = new StringBuilder(
            $"{master.Name} {master.Gold} {master.Gem} {master.RmbGem} rank {master.ClearanceSubSystem.Level} rating "
                + $"{master.CompositeValueSubSystem.GetCompositeValue(0, 0)}\n");
        // Sorted by id, so a different order of the items after the restart does not count as a
        // change. The buddies below are not sorted, so their order must stay the same.
        foreach (ProtoData_Item item in master.PackageSubSystem.ListPlayerItem.OrderBy(item => item.itemId))
            text.Append($"{item.itemId} {item.cItemId} x{item.itemNum} {item.level}\n");
        foreach (Buddy buddy in master.BuddySubSystem.Collection!)
        {
            text.Append($"{buddy.ID} {buddy.Exp} {buddy.Awaken} {string.Join(',', buddy.EquipWear.AllWear)} "
                + string.Join(',',
                    Enumerable.Range(0, (int)CharacterAttribKey.Max)
                        .Select(key => buddy.BindChar!.GetAttributes().Get((CharacterAttribKey)key)))
                + "\n");
        }
        // Team numbers start at 1 and the loop ends at the first one without a team. An empty
        // place leaves nothing between its commas, so positions are compared too.
        for (int i = 1; master.TeamSubSystem.GetTeam(i) is { } team; i++)
            text.Append($"{team.GetTeamName()} {string.Join(',', team.Standings.Select(buddy => buddy?.ID))}\n");
        text
            .Append($"{Singleton<FriendManager>.Get().ListFriend.Count} friends, "
                + $"{Singleton<MailManager>.Get().GetData.Count} mails, "
                + $"{master.PackageSubSystem.ListPlayerPortraitAndFrame.Count} pictures");
        return text.ToString();
    }
}
