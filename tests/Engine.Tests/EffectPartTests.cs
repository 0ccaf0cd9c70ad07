/*
 * Checks particle counts and the bounds of a trail after known stretches of time. Each test adds
 * its part to _place, calls Rewind and then passes time through Simulate, so age comes from those
 * steps and not from the frames of the game loop.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

/// <summary>Particles and trails, stepped by hand as a battle does it.</summary>
public sealed class EffectPartTests : IDisposable
{
    readonly SceneObject _place;

    public EffectPartTests()
    {
        GameLoop.Start(new HeadlessPlatform { SecondsPerFrame = 0.05 });
        _place = new SceneObject("place");
    }

    public void Dispose() => GameLoop.Shutdown();

    /// <summary>
    /// The burst of 10 and a rate of 20 make 20 after half a second. Emission ends at one second
    /// with 30, and with a life of 2 the last are gone by 3. A step of 0.25 after the rewind gives
    /// the burst and about 5 more.
    /// </summary>
    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.05f)]
    [InlineData(0.25f)]
    public void AsManyParticlesLiveAsTheTimeThatPassedMakes(float step)
    {
        ParticleSystem sparks = _place.AddComponent<ParticleSystem>();
        sparks.Rate = 20;
        sparks.Burst = 10;
        sparks.Loops = false;
        sparks.Duration = 1;
        sparks.Life = new Vector2(2, 2);
        sparks.Rewind();
        sparks.Simulate(0);
        // Stopping half a step early keeps rounding in the sum from adding a step too many.
        void Pass(float seconds) { for (float t = 0; t < seconds - step / 2; t += step) sparks.Simulate(step); }

        Pass(0.5f);
        Assert.InRange(sparks.Count, 19, 21);
        Pass(1);
        Assert.InRange(sparks.Count, 29, 31);
        Assert.True(sparks.IsAlive);
        Pass(2);
        Assert.Equal(0, sparks.Count);
        Assert.False(sparks.IsAlive);
        sparks.Rewind();
        sparks.Simulate(step);
        Assert.True(sparks.IsAlive);
        Assert.InRange(sparks.Count, 10, 16);
    }

    [Fact]
    public void WhatIsSteppedByHandStandsStillInBetween()
    {
        ParticleSystem sparks = _place.AddComponent<ParticleSystem>();
        sparks.Rate = 20;
        sparks.Life = new Vector2(1, 1);
        sparks.Rewind();
        sparks.Simulate(0.5f);
        int count = sparks.Count;
        // Forty frames of 0.05 make two seconds, twice a particle's life, so the count would
        // change if frames moved them on.
        for (int i = 0; i < 40; i++) GameLoop.RunFrame();
        Assert.Equal(count, sparks.Count);
    }

    [Fact]
    public void ATrailIsAsLongAsTheWayOfItsLife()
    {
        Trail trail = _place.AddComponent<Trail>();
        trail.Life = 0.5f;
        // Without width the bounds are those of the path alone.
        trail.Width = 0;
        trail.Every = 0.1f;
        trail.Rewind();
        trail.Simulate(0);
        Assert.Null(trail.CurrentMesh);
        // The place moves 0.25 per step of 0.05, or 5 a second. It ends at 10, and a life of half
        // a second leaves a tail of 2.5, back to 7.5.
        for (int i = 1; i <= 40; i++)
        {
            _place.Transform.Position = new Vector3(i * 0.25f, 0, 0);
            trail.Simulate(0.05f);
        }
        Assert.Equal(10, trail.WorldBounds.Max.X, 0.01f);
        Assert.Equal(7.5f, trail.WorldBounds.Min.X, 0.3f);
        // A full second at rest is twice the life, so the tail catches up with the head at 10.
        for (int i = 0; i < 20; i++) trail.Simulate(0.05f);
        Assert.Equal(10, trail.WorldBounds.Min.X, 0.01f);
    }
}
