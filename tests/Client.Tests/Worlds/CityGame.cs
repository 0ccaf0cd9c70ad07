namespace Kazro.Client.Tests.Worlds;

/// <summary>A city without scenery, in which the player's character has a body.</summary>
sealed class CityGame : IDisposable
{
    public const int World = 1;

    public CityGame()
    {
        Player.Author(new GameData_World { ID = World, type = (int)WorldType.City, playerSync = 1 })
            .Author(new GameData_Buddy { ID = 1, character = [11, .. new int[9]] })
            .Author(new GameData_Character { ID = 11, model = 5 })
            .Author(new GameData_BuddyExp { ID = 1, buddyID = 1, level = 1, awakenLevel = 1 })
            .Author(new GameData_Model { ID = 5, resPath = "Model/hero" })
            .Begin();
        SceneObject body = SceneObject.Detached("hero");
        body.AddComponent<CommonModel>();
        ModelMgr models = new SceneObject("Models").AddComponent<ModelMgr>();
        models.suffix = ["", "", ""];
        Misc.SetFieldRefl("_modelCacheTable", models,
            new Dictionary<string, ModelMgr.ModelCache> { ["Model/hero"] = new("Model/hero", body) });
        Player.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo
        {
            buddyid = 1, awaken = 1, sel_characterid = 11,
            character_list = [new ProtoData_buddyInfoCharData { characterid = 11 }],
        }], 1);
        Character = Player.Master.BuddySubSystem.Main!.BindChar!;
        Signals.Find<Signal_World__ModeChangeResponse>()!(WorldMode.WorldB, WorldChangeMode.Role);  // the body without a skin
        Character.Activate(true, ModelType.City);
    }

    public PlayerGame Player { get; } = new();
    public TestGame Game => Player.Game;
    public Character Character { get; }

    public void Dispose() => Player.Dispose();
}
