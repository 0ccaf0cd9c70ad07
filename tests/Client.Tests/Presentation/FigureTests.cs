/*
 * Checks that models play clips, report clip events, travel with them and can be reused, and that
 * a MotionBody walks its path to the end. The constructor writes a rig of one carried bone, three
 * clips and a model of size 1.5, then builds and installs them. Get switches off a model's own
 * updates, so it moves just as far as a test calls ModelUpdate. Clip events start effects through
 * EffectMgr, and Count tallies these by their signal.
 */
namespace Kazro.Client.Tests.Presentation;

/// <summary>Authored figures as the game gets, moves and gives them back.</summary>
public sealed class FigureTests : IDisposable
{
    readonly AuthoredContent _content = new();
    readonly ModelMgr _models;
    int _steps;

    public FigureTests()
    {
        _content.Write("models/rigs/post.xml",
            "<Rig><Point name=\"v_root\"/><Bone name=\"hips\" pos=\"0,1,0\" carried=\"true\"/></Rig>")
            .Write("models/motions/post.xml", """
                <Motions rig="post">
                  <Clip name="ready" length="1" loops="true"><Key at="0" hips="0,0,0"/></Clip>
                  <Clip name="walk" length="1" loops="true"><Key at="0" hips="0,0,0"/><Event at="0.25" text="ShowStep:v_root"/><Event at="0.75" text="ShowStep:v_root"/></Clip>
                  <Clip name="dash" length="0.5" travels="true"><Key at="0" hips.pos="0,0,0"/><Key at="0.5" hips.pos="0,0,2"/></Clip>
                </Motions>
                """)
            .Write("models/post.xml",
                "<Model rig=\"post\" motions=\"post\" size=\"1.5\" run=\"walk\"><Body><Box on=\"hips\" "
                    + "size=\"1,2,1\"/></Body></Model>")
            .Write("materials/Character.xml", "<Material shader=\"World/Character\"/>")
            .Write("prefabs/Step.xml", "<Node><CommonEffect lifeTime=\"1\"/></Node>");
        Assert.True(_content.Build(), _content.Faults);
        _content.Install();
        _models = new SceneObject("ModelMgr").AddComponent<ModelMgr>();
        // Suffixes are looked up by ModelType, so there are two valid types here; a later test
        // asks for type 5 and gets null.
        _models.suffix = ["", "_city"];
        new SceneObject("EffectMgr").AddComponent<EffectMgr>();
        Signals.Subscribe<Signal_EffectCreate>(Count);
    }

    void Count(CommonEffect effect) => _steps++;

    public void Dispose() => _content.Dispose();

    CommonModel Get()
    {
        CommonModel model = _models.GetModel("Model/post", 0, true, null)!;
        model.IsOn = false;
        // The clip event's text is a name and a point, as in ShowStep:v_root; this ties the name
        // to the effect it starts.
        model.AddEffectLookup("ShowStep", "Prefab/Step");
        return model;
    }

    static void Move(CommonModel model, float seconds, float step)
    {
        // The margin of half a step keeps rounding from adding or losing a step: 3 seconds at 0.3
        // are exactly ten.
        for (float passed = 0; passed < seconds - step / 2; passed += step) model.ModelUpdate(step);
    }

    /// <summary>
    /// Walk has events at 0.25 and 0.75 of a one-second cycle, so 3 seconds tell 6. The last case
    /// crosses two whole cycles and the event at 2.25 in a single update: 4 + 1 = 5.
    /// </summary>
    [Theory]
    [InlineData(3, 0.05f, 6)]
    [InlineData(3, 0.3f, 6)]
    [InlineData(2.5f, 2.5f, 5)]
    public void ClipsTellEachOfTheirEventsOnceACycle(float seconds, float step, int told)
    {
        CommonModel model = Get();
        model.PlayActionNow("walk", true, 0, 0);
        // An update of no time starts the clip without using up any of it.
        model.ModelUpdate(0);
        Move(model, seconds, step);
        Assert.Equal(told, _steps);
    }

    [Fact]
    public void AModelGoesWhereItsClipCarriesItAndThenStands()
    {
        CommonModel model = Get();
        // Turned by 90 degrees, the clip's way along Z must lead along X in the world.
        model.Transform.EulerAngles = new Vector3(0, 90, 0);
        model.PlayActionNow("dash", false, 0, 0);
        model.PlayActionQueue("ready", true, 0, 0);
        model.ModelUpdate(0);
        Assert.True(model.InAction("dash"));
        // Dash lasts 0.5 seconds, so 0.7 reaches into the queued clip, which doesn't travel.
        Move(model, 0.7f, 0.1f);
        Assert.True(model.InAction("ready"));
        // A figure half as large again goes half as far again, and its body has come along.
        Assert.Equal(3, model.Transform.Position.X, 0.01f);
        Assert.Equal(0, model.Transform.Position.Z, 0.01f);
        Assert.Equal(3, model.rootBones[0].Position.X, 0.01f);
    }

    [Fact]
    public void ABodyStaysWithItsModelAfterTheClipThatCarriedItHasEnded()
    {
        CommonModel model = Get();
        model.PlayActionNow("dash", false, 0, 0);
        model.ModelUpdate(0);
        Move(model, 1, 0.1f);
        Assert.Equal(3, model.rootBones[0].Position.Z, 0.01f);
        // Dash ends with the hips 2 ahead and ready holds them at 0. If that offset were blended
        // as well, the body would slide back during the 0.4 seconds; six steps cover the blend and
        // a little more.
        model.PlayActionNow("ready", true, 0.4f, 0);
        for (int i = 0; i < 6; i++)
        {
            model.ModelUpdate(0.1f);
            Assert.Equal(3, model.rootBones[0].Position.Z, 0.01f);
        }
    }

    [Fact]
    public void AModelThatWasGivenBackComesAgain()
    {
        CommonModel first = Get();
        first.CanRecycle = true;
        // Left unfinished on purpose: the turn must not carry over into the model's next use.
        first.Spin(Rotations.AngleAxis(90, Vector3.UnitY), 10);
        // Given back twice, it may be parked once. Otherwise both calls of Get below would hand
        // out the same model.
        _models.Terminate(first, 0);
        _models.Terminate(first, 0);
        CommonModel again = Get(), other = Get();
        Assert.Same(first, again);
        Quaternion stands = again.Transform.Rotation;
        again.ModelUpdate(1);
        Assert.Equal(stands, again.Transform.Rotation);
        Assert.NotSame(first, other);
        Assert.Null(_models.GetModel("Model/post", (ModelType)5, true, null));

        // Whoever clears the world doesn't wait for those that are fading.
        _models.Terminate(again, 1);
        _models.ClearCache();
        // Ten frames are about 0.17 seconds, too short for the fade of 1, so the model can be gone
        // only because the cache was cleared.
        for (int i = 0; i < 10; i++)
        {
            SmoothUpdator.Update();
            GameLoop.RunFrame();
        }
        Assert.True(again == null);
    }

    /// <summary>
    /// The path is 2 + 2.24 long, about 4.24, which takes 2.1 seconds at speed 2 and 0.85 at speed
    /// 5, so 4 seconds are ample. A turning of 0 must not keep the body from arriving.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 4)]
    [InlineData(90, 2, 4)]
    [InlineData(720, 5, 4)]
    public void ABodyReachesItsLastCornerAndStops(int turning, float speed, float seconds)
    {
        MotionBody body = new SceneObject("body").AddComponent<MotionBody>();
        body.IsOn = false;
        body.Move([new Vector3(0, 0, 2), new Vector3(1, 0, 4)], speed, MotionBody.MoveAction.Run, turning);
        for (float passed = 0; passed < seconds; passed += 0.02f)
        {
            Vector3 at = body.Transform.Position;
            // KineticUpdate works out the next position in the variable passed by reference; the
            // body itself moves with MoveExec.
            body.KineticUpdate(0.02f, ref at);
            body.MoveExec(at);
        }
        Assert.True(body.IsStopped());
        // At speed 5 a step covers 0.1, ten times the tolerance, so overshooting the last corner
        // by a step would show.
        Assert.Equal(0, Vector3.Distance(new Vector3(1, 0, 4), body.Transform.Position), 0.01f);
    }
}
