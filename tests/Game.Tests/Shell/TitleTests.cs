/*
 * Drives the title screen of a running game: moving an account by code, starting the music and
 * clearing the cache. Every test calls Restart to come back to the title, then waits there for the
 * outcome. xUnit makes a new instance for each test, so each has a game of its own, which Dispose
 * ends.
 */
namespace Kazro.Game.Tests;

/// <summary>What can be done at the title beside going in.</summary>
public sealed class TitleTests : IDisposable
{
    readonly RealGame _game = new("newcomer");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_device_that_has_an_account_is_asked_before_another_takes_its_place()
    {
        int account = _game.Master.UserID;
        // The code is asked for before the restart, and the password given here has to be typed
        // with it below.
        string code =
            _game.Ask<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl(), "abcd").DATA!.migrateCode;
        _game.Restart();
        UI_Migrate page = _game.UntilScreen<UI_Migrate>(Name_UI.UI_Migrate);
        page.CB_OpenMigrate();
        _game.Settle();
        page.uiInput_codeTo.Value = code;
        page.uiInput_psdTo.Value = "abcd";
        page.CB_migrate();
        Assert.Contains($"{account}", _game.UntilScreen<UI_PopConfirm>(Name_UI.UI_PopConfirm).uiLabel_text.Text);
        _game.Click("Yes");
        // Question and result use the same screen, so its text has to be awaited, not just its
        // opening.
        _game.Until(static () => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)?.uiLabel_text.Text
            == Localization.Get("Code_UI_Migrate_OK"));
    }

    [Fact]
    public void Its_music_begins_once()
    {
        _game.Restart();
        _game.Until(() =>
        {
            // Checked at each poll, so a second start fails at once; zero is allowed until the
            // music begins.
            Assert.InRange(Sounds.Heard.Count(static name => name == "Play_titlemain_bgm"), 0, 1);
            return _game.IsOpen(Name_UI.UI_ChooseServer);
        });
        Assert.Contains("Play_titlemain_bgm", Sounds.Heard);
    }

    [Fact]
    public void Clearing_the_cache_keeps_what_the_player_has_set()
    {
        PlayerDataCacheManager Cache() => Singleton<PlayerDataCacheManager>.Get();
        _game.Restart();
        UI_ChooseServer title = _game.UntilScreen<UI_ChooseServer>(Name_UI.UI_ChooseServer);
        Cache().Save(new CSV_keyPos { id = 3, percent = "0.1|0.2" });
        Cache().Save(new BATTSET { aided_battle = 1 });
        Cache().Save(new FIRSTOPEN { aided_open = 1 });
        title.CB_OnclickClearCache();
        _game.Yes();
        DCombatSetting setting = Singleton<DCombatSetting>.Get();
        setting.Init();
        setting.Term();  // a battle later
        // Single fails on a missing row and on a doubled one.
        Assert.Equal(("0.1|0.2", 1),
            (Cache().Load<CSV_keyPos>().Single().percent, Cache().Load<BATTSET>().Single().aided_battle));
    }
}
