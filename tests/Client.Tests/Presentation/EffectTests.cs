/*
 * Checks the life of effects: delay, end, follow-up, reuse and who moves them. The constructor
 * builds two prefabs, Hit and Smoke, and switches EffectMgr off so that the game loop doesn't move
 * effects and Tick does it in fixed steps. Ended effects that may be recycled are parked and
 * handed out again by a later Play, which is why tests compare objects for identity. The camera's
 * shake is observed through _camera, the latest offset signalled.
 */
namespace Kazro.Client.Tests.Presentation;

public sealed class EffectTests : IDisposable
{
    readonly AuthoredContent _content = new();
    readonly EffectMgr _effects;
    Vector3 _camera;

    public EffectTests()
    {
        // Hit lives 0.5 seconds, shakes for 0.4 and starts Smoke when it ends. Smoke waits 0.1
        // before it appears.
        _content.Write("materials/Spark.xml", "<Material shader=\"Effect/Shape\"/>")
            .Write("prefabs/Hit.xml", """
                <Node><CommonEffect lifeTime="0.5" useShake="true" shakeSustain="0.4" shakeIntensity="1" disableEffect="Prefab/Smoke"/>
                  <Node name="Sparks"><ParticleSystem rate="100" materials="Material/Spark"/></Node></Node>
                """)
            .Write("prefabs/Smoke.xml", "<Node><CommonEffect lifeTime=\"0.2\" useDelay=\"true\" delayForArt=\"0.1\"/></Node>");
        Assert.True(_content.Build(), _content.Faults);
        _content.Install();
        _effects = new SceneObject("EffectMgr").AddComponent<EffectMgr>();
        _effects.IsOn = false;
        Camera camera = new SceneObject("Stage").AddComponent<Stage>().Object.AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -5);
        Signals.Subscribe<Signal_EffectShakeEffect>(Shake);
    }

    /// <summary>
    /// Supplies the main camera that effects look for.
    /// </summary>
    sealed class Stage : GameMain
    {
        public override Camera? MainCamera => GetComponent<Camera>();
        public override Camera? LastCamera => MainCamera;
        public override Camera[]? Cameras => null;
    }

    void Shake(EffectShake effect, Vector3 offset) => _camera = offset;

    public void Dispose() => _content.Dispose();

    CommonEffect Play(string name)
    {
        CommonEffect effect = _effects.PlayEffect("Prefab/" + name, null, null)!;
        // Without this the effect would not be parked for reuse at its end.
        effect.CanRecycle = true;
        return effect;
    }

    void Tick(float seconds)
    {
        // The margin of 0.01 absorbs rounding: four steps of 0.05 may add up to slightly less than
        // 0.2, which would otherwise bring a fifth.
        for (float passed = 0; passed < seconds - 0.01f; passed += 0.05f) _effects.Tick(0.05f);
    }

    [Fact]
    public void AnEndedEffectLeavesTheCameraAloneBeginsTheNextAndComesAgain()
    {
        CommonEffect hit = Play("Hit");
        ParticleSystem sparks = hit.GetComponentBelow<ParticleSystem>()!;
        Tick(0.2f);
        Assert.NotEqual(Vector3.Zero, _camera);
        // At a rate of 100, 0.2 seconds give about 20 particles.
        Assert.InRange(sparks.Count, 10, 25);

        // Ended at 0.2, in the middle of its shake. The offset must go back to zero, or the camera
        // would stay displaced.
        hit.Term();
        Tick(0.05f);
        Assert.Equal(Vector3.Zero, _camera);
        Assert.False(hit.Object.Active);
        var living = new List<string>();
        _effects.QueryEffects(effect => living.Add(effect.Path));
        Assert.Equal(["Prefab/Smoke"], living);

        Assert.Same(hit, Play("Hit"));
        GameLoop.RunFrame();
        // Particles from the first life must be gone; about 20 would still be there if they had
        // been kept.
        Assert.InRange(sparks.Count, 0, 5);
        Tick(0.2f);
        Assert.NotEqual(Vector3.Zero, _camera);
    }

    [Fact]
    public void AnEffectWaitsForItsTimeAndForItsOwner()
    {
        CommonEffect smoke = Play("Smoke"), held = Play("Hit");
        // An effect under its owner's control doesn't end when its 0.5 seconds are over; it waits
        // for Term.
        held.ManualUpdate = true;
        // After 0.05 the delay of 0.1 still runs; at 0.15 it has passed.
        Tick(0.05f);
        Assert.False(smoke.Object.Active);
        Tick(0.1f);
        Assert.True(smoke.Object.Active);
        Tick(2);
        Assert.True(smoke.Recycled);
        Assert.False(held.Recycled);
        held.Term();
        Tick(0.1f);
        Assert.True(held.Recycled);
    }

    [Fact, Logs("missing effect")]
    public void ParkedEffectsComeAgainUntilTheCacheIsCleared()
    {
        Assert.Null(_effects.PlayEffect("Prefab/Nothing", null, null));
        CommonEffect first = Play("Hit"), longer = Play("Hit");
        Tick(0.5f);
        Assert.False(first.Recycled);  // its life is over, and the next step ends it
        longer.SetTimeLeft(9);
        Tick(0.05f);
        Assert.Equal((true, false), (first.Recycled, longer.Recycled));
        Assert.Same(first, Play("Hit"));
        // The one parked Hit was just taken, so a further request has to create another.
        Assert.NotSame(first, Play("Hit"));

        // Clearing doesn't end what is playing. The first runs out its 0.5 seconds and is then
        // destroyed instead of parked, while the longer one still has time left.
        _effects.ClearCache();
        Tick(0.6f);
        GameLoop.RunFrame();
        Assert.True(first == null && longer != null);
    }

    [Fact]
    public void ABattleTakesTheEffectsOverAndGivesThemBack()
    {
        _effects.IsOn = true;
        CommonEffect before = Play("Hit");
        // From here the game loop no longer moves effects; the returned step does.
        Action<float> step = _effects.EnterOuterUpdate();
        GameLoop.RunFrame();
        Assert.False(before.Recycled);
        step(0.05f);
        // One step of 0.05 is far less than the 0.5 of its life, so it was the takeover that ended
        // it.
        Assert.True(before.Recycled);

        CommonEffect during = Play("Hit");
        step(0.2f);
        Assert.Equal(0.3f, during.TimeLeft, 0.001f);
        _effects.ExitOuterUpdate();
        // After the exit the old step has no effect, and the next frame ends what the battle left
        // behind, though 0.3 seconds remained.
        step(0.05f);
        Assert.False(during.Recycled);
        GameLoop.RunFrame();
        Assert.True(during.Recycled);
    }
}
