using Kazro.Game.Tests.EveryDay;
using Kazro.Server;

namespace Kazro.Game.Tests;

public sealed class MapTests
{
    [Fact]
    public void The_map_leads_across_the_square_to_the_harbour_and_back_and_two_presses_ask_once()
    {
        using RealGame game = new("veteran");
        int asked = 0;
        using SignalListener requests = new();
        requests.Listen<Signal_Net__HttpRequest>(url => asked += url.Contains("consumestamina") ? 1 : 0);
        foreach ((int area, int port, int world, string marker) in ((int, int, int, string)[])[(1, 2, 1, "Port_Market"),
            (2, 5, 2, "Port_Workshop"),
            (1, 1, 1, "Port_Fountain")])
        {
            game.Open<UI_Task>();
            HelperGotoUI.Go("地图", true);
            UI_Teleport map = game.UntilScreen<UI_Teleport>(Name_UI.UI_Teleport);
            game.Click($"Area{area}");
            game.Click($"UIComponent_teleportPort_{port}");
            map.CB_teleport();
            map.CB_teleport();
            game.Until(() => game.Worlds.CurrentWorldID == world && !game.Worlds.IsLoadingWorld() && game.Shows("Menu")
                && game.Master.BuddySubSystem.Main!.BindChar!.Distance(
                    game.Worlds.CurrentWorldMarkerArray![marker]!.CachedTrans.Position) < 1);
            game.Settle();
        }
        Assert.Equal(3, asked);
    }

    [Fact]
    public void A_night_of_the_computers_sleep_opens_the_way_that_was_too_dear()
    {
        using RealGame game = new("veteran");
        game.OnServer(call => Items.Take(call, (ItemType.Stamina, call.Player.Inventory.Count(ItemType.Stamina))));
        game.SignInAgain();
        HelperGotoUI.Go("地图", true);
        UI_Teleport map = game.UntilScreen<UI_Teleport>(Name_UI.UI_Teleport);
        game.Click("Area2");
        game.Click("UIComponent_teleportPort_6");
        Button travel = map.uiObj_btnTeleport.GetComponent<Button>()!;
        Assert.False(travel.CanPress);
        game.Days(0.4);
        game.Until(() => travel.CanPress, seconds: 5);
    }

    [Fact]
    public void Keys_do_nothing_until_the_traveller_has_arrived()
    {
        using RealGame game = new("veteran");
        int pressed = 0;
        using SignalListener keys = new();
        keys.Listen<Signal_Input__KeyPress>((_, _) => pressed++);
        GLMisc.CityTeleport(Singleton<DataHub>.Get().GetData<GameData_Teleport>(2));
        game.Press(Key.E, 0.1);
        Assert.Equal(0, pressed);

        game.Seconds(4);
        game.Press(Key.E, 0.1);
        Assert.Equal((1, false), (pressed, UIMgr.IsProhibit()));
    }

    [Fact]
    public void Whoever_the_traveller_has_left_is_out_of_reach_when_keys_count_again()
    {
        const int ToFountain = 1, FramesBetweenLooks = 6;
        using RealGame game = new("veteran");
        Vector3 market = game.Worlds.CurrentWorldMarkerArray!["Port_Market"]!.Transform.Position;
        InterActiveObject left =
            Objects.FindAll<InterActiveObject>().MinBy(one => Vector3.Distance(one.Transform.Position, market))!;
        Quaternion turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        for (int phase = 0; phase < FramesBetweenLooks; phase++)
        {
            game.Master.BuddySubSystem.Main!.BindChar!.Relocate(
                left.Transform.Position + Vector3.Transform(Vector3.UnitZ * (left.FanRadius / 2), left.Transform.Rotation),
                left.Transform.Rotation * turned);
            game.Until(left.IsEnable);
            game.Frames(phase);
            GLMisc.CityTeleport(Singleton<DataHub>.Get().GetData<GameData_Teleport>(ToFountain));
            game.Until(() => !UIMgr.IsProhibit());
            Assert.False(left.IsEnable());
        }
    }

    [Fact]
    public void One_spot_of_a_city_shines_for_a_while_and_an_errand_keeps_its_own_alight()
    {
        const int AlleyStep = 20101;
        using RealGame game = new("veteran");
        CityRandomPlayMgr plays = SceneSingleton<CityRandomPlayMgr>.Get()!;
        List<int> told = [];
        using SignalListener lines = new();
        lines.Listen<Signal_Chat__ClientBroadcast>((text, _) => told.Add(text.Length));
        int first = Shining();
        plays.StartRefreshRandomPlay();
        game.Settle();
        Assert.Empty(told);
        Assert.True(Daily.Dot("clearance/map"), "it is no news any more, but the player hasn't looked yet");

        game.Platform.Utc += TimeSpan.FromMinutes(10);
        plays.StartRefreshRandomPlay();
        game.Until(() => told.Count > 0 && Shining() != first);
        int away = 3 - Shining();
        game.Refuses(RandomPlays.Enter, 1, away);
        if (away != 1)
        {
            game.Platform.Utc += TimeSpan.FromMinutes(10);
            plays.StartRefreshRandomPlay();
            game.Until(() => Shining() != 1);
        }
        Singleton<TaskManager>.Get().Proto_task_acceptStep(AlleyStep, "", "_task");
        game.Until(() => Open().Count() == 2);

        static int Shining() => Assert.Single(Open()).positionID;
    }

    [Fact]
    public void A_dot_leads_to_the_map_whoever_hasnt_looked_at_it_and_nobody_else()
    {
        using RealGame game = new("veteran");
        string looker = game.Platform.Preferences.Get("installation")!, other = $"{Guid.NewGuid()}";
        game.Open<UI_Teleport>();
        game.Click("Area2");
        Assert.False(Daily.Dot("clearance/map"));
        foreach (string account in (string[])[other, other, looker])
        {
            game.Platform.Preferences.Set("installation", account);
            game.SignInAgain();
            game.Settle();
            Assert.Equal(account == other, Daily.Dot("clearance/map"));
        }
    }

    [Fact]
    public void What_was_lost_stays_open_and_what_was_won_is_over_until_its_next_turn()
    {
        using RealGame game = new("veteran");
        CityRandomPlay spot = Assert.Single(Open());
        int place = spot.positionID, level = spot.Play!.levelId;
        game.Enter(level);
        game.Fall();
        game.UntilResultGivingUp();
        game.LeaveResult();
        Assert.Equal(place, Assert.Single(Open()).positionID);

        game.Enter(level);
        game.Win();
        game.LeaveResult();
        for (int time = 0; time < 2; time++)
        {
            Assert.Empty(Open());
            Assert.Equal(0, MarksOnTheMap());
            WalkInto(Objects.FindAll<CityRandomPlay>().First(spot => spot.positionID == place));
            Assert.Equal(Localization.Get("Code_RandomPlay__settled").Replace('^', '\n'), game.Told());
            game.Refuses(RandomPlays.Enter, 1, place);
            game.Refuses(Server.Levels.Enter, level, 1);
            game.SignInAgain();
        }

        foreach (int next in (int[])[3 - place, place])
        {
            game.Platform.Utc += TimeSpan.FromMinutes(10);
            SceneSingleton<CityRandomPlayMgr>.Get()!.StartRefreshRandomPlay();
            game.Until(() => Open().SingleOrDefault()?.positionID == next);
        }
        Assert.Equal(1, MarksOnTheMap());

        void WalkInto(CityRandomPlay spot)
        {
            foreach (Vector3 at in (Vector3[])[Vector3.Zero, spot.Transform.Position])
            {
                game.Master.BuddySubSystem.Main!.BindChar!.Relocate(at, Quaternion.Identity);
                game.Seconds(1);
            }
        }

        int MarksOnTheMap()
        {
            game.Open<UI_Teleport>();
            int marks = Objects.FindAll<UIComponent_worldRandomPlayIcon>().Count();
            game.Press(Key.Escape);
            game.UntilNoScreen(Name_UI.UI_Teleport);
            return marks;
        }
    }

    [Theory]
    [InlineData(1, 601, 20101)]
    [InlineData(2, 602, 20201)]
    public void An_errand_opens_anew_what_was_won(int world, int level, int errand)
    {
        using RealGame game = new("veteran");
        game.Worlds.LoadWorld(world);
        game.UntilCity();
        Win();
        Assert.False(IsOpen());
        Singleton<TaskManager>.Get().Proto_task_acceptStep(errand, "", "_task");
        game.Until(IsOpen, "the light, before its next turn", seconds: 30);
        foreach (int days in (int[])[0, 1])
        {
            game.Days(days);
            game.SignInAgain();
            Assert.True(IsOpen());
        }
        Win();
        Assert.False(IsOpen());

        bool IsOpen() => Open().Any(spot => spot.Play!.levelId == level);

        void Win()
        {
            game.Enter(level);
            game.Win();
            game.LeaveResult();
        }
    }

    static IEnumerable<CityRandomPlay> Open() =>
        Objects.FindAll<CityRandomPlay>().Where(static spot => spot.Play is { status: 1 });
}
