/*
 * Checks how SystemOpenControl treats an object whose feature is closed: it is hidden, or it stays
 * in view under a HitBox that answers a click. The constructor loads the opening rows before any
 * control exists, and Make builds one object with a control on it. The test lets frames pass
 * before it looks, then raises the clearance level to 50 and looks again.
 */
namespace Kazro.Client.Tests.Helpers;

public sealed class LockedFeatureTests : IDisposable
{
    readonly PlayerGame _game = new();

    public LockedFeatureTests()
    {
        ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(null, false);
        _game.Answer("/SystemOpen/", """
            {"DATA":{"version":1,"gameData":[{"id":3,"type":4,"param":50,"close_notify":"rank_50"},{"id":5,"type":2,"param":7,"close_notify":"tutorial"}]}}
            """);
        Singleton<SystemOpenManager>.Get().Init();
    }

    public void Dispose() => _game.Dispose();

    static (SystemOpenControl Control, SceneObject Child) Make(EnumSystemOpen feature, bool notifies)
    {
        // The root stays inactive until the control knows its feature and mode, so it first
        // becomes active with both set.
        SceneObject root = new("Feature") { Active = false };
        root.AddComponent<Panel>();
        SceneObject child = new("menu");
        child.Transform.SetParent(root.Transform);
        child.AddComponent<Sprite>().Size = new(80, 60);
        SystemOpenControl control = root.AddComponent<SystemOpenControl>();
        control.SystemOpen = feature;
        control.NotifyInsteadHide = notifies;
        root.Active = true;
        return (control, child);
    }

    [Fact]
    public void What_is_closed_is_hidden_or_says_how_to_open_it()
    {
        List<string> told = PlayerGame.Hear<Signal_Player__NewSystemOpened>();
        // Friend has no row in the answer, so it counts as open and gets no cover.
        SceneObject open = Make(EnumSystemOpen.Friend, true).Child, hidden = Make(EnumSystemOpen.Shop, false).Child;
        SceneObject shown = Make(EnumSystemOpen.Shop, true).Child, tutorial = Make(EnumSystemOpen.Mail, true).Child;
        _game.Game.Frames(3);
        Assert.Equal((true, false, true), (open.IsActiveInTree, hidden.IsActiveInTree, shown.IsActiveInTree));
        Assert.Null(Cover(open));
        Assert.Equal((80, 60), (Cover(shown)!.Size.X, Cover(shown)!.Size.Y));

        _game.Game.Commands.Clear();
        // The row of type 2 is covered too, but a click on it sends no command.
        Cover(tutorial)!.GetComponent<EventTrigger>()!.OnClick();
        Assert.Empty(_game.Game.Commands);
        Cover(shown)!.GetComponent<EventTrigger>()!.OnClick();
        (string name, object?[] question) = _game.Game.Commands[^1];
        // The question carries its text at index 1 and its callback at index 2; calling that with
        // -1 opens the clearance challenge.
        Assert.Equal((nameof(UICmd_UI_PopConfirm__setContent), "rank_50"), (name, question[1]));
        ((UI_PopConfirm.Delegate_click)question[2]!)(-1);
        Assert.Equal(Name_UI.UI_Clearance_challenge, _game.Game.Commands[^1].Args[0]);

        _game.Master.ClearanceSubSystem.Level = 50;
        _game.Game.Frames(3);
        Assert.True(hidden.IsActiveInTree);
        Assert.Null(Cover(shown));
        // Two of the four objects belong to Shop, hence two signals.
        Assert.Equal(["Shop", "Shop"], told);

        // Make puts the control on the child's parent, so the cover is looked for there.
        static HitBox? Cover(SceneObject child) => child.Transform.Parent!.Object.GetComponent<HitBox>();
    }
}
