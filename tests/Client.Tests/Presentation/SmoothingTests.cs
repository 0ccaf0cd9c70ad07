namespace Kazro.Client.Tests.Presentation;

/// <summary>What moves objects and values little by little.</summary>
public sealed class SmoothingTests : IDisposable
{
    readonly TestGame _game = new();
    readonly Transform _moved = new SceneObject("moved").Transform;

    public void Dispose()
    {
        SmoothUpdator.Clear();
        _game.Dispose();
    }

    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            _game.Frames();
            SmoothUpdator.Update();
        }
    }

    [Theory]
    [InlineData(0, 1, 0.3f)]
    [InlineData(5, -20, 1)]
    public void AValueArrivesOnceAndNeverGoesBeyond(float from, float to, float time)
    {
        List<float> steps = [];
        int finished = 0;
        SmoothUpdator.Create(from, to, time, steps.Add, () => finished++, false);
        Frames(600);
        Assert.Equal(1, finished);
        Assert.Equal(to, steps[^1], 0.001f);
        Assert.All(steps, step => Assert.InRange(step, Math.Min(from, to), Math.Max(from, to)));
        Assert.Equal(to > from ? steps.Order() : steps.OrderDescending(), steps);
    }

    [Fact]
    public void ABattleStepsWhatAllowsItItself()
    {
        int own = 0, shared = 0;
        SmoothUpdator.Create(0, 1, 9, _ => own++, null, false);
        SmoothUpdator.Create(0, 1, 9, _ => shared++, null, true);
        Action step = SmoothUpdator.EnterOuterUpdate();
        Frames(3);
        Assert.Equal((3, 0), (own, shared));
        step();
        Assert.Equal((3, 1), (own, shared));
        SmoothUpdator.ExitOuterUpdate();
        Frames(1);
        Assert.Equal((4, 2), (own, shared));
    }

    [Fact]
    public void AFollowerStaysWithItsTargetOrComesAfterIt()
    {
        Transform target = new SceneObject("target").Transform, slow = new SceneObject("slow").Transform;
        FollowTransform.Follow(_moved, target, 0, 0);
        FollowTransform.Follow(slow, target, 0.3f, 0.5f);
        target.SetPositionAndRotation(new Vector3(4, 0, 0), Rotations.FromEuler(0, 90, 0));
        _game.Frames();
        Assert.Equal(target.Position, _moved.Position);
        Assert.InRange(slow.Position.X, 0.001f, 3);
        Assert.Equal(45, slow.EulerAngles.Y, 0.1f);
        _game.Seconds(3);
        Assert.Equal(4, slow.Position.X, 0.01f);
    }

    [Fact]
    public void AnEvenMovementTakesItsTimeAndComesToItsEnd()
    {
        LinearTransform.Translate(_moved, Vector3.Zero, new Vector3(10, 0, 0), 2, false);
        _game.Seconds(1);
        Assert.Equal(5, _moved.Position.X, 0.6f);
        Assert.True(LinearTransform.Active(_moved));
        _game.Seconds(1.3);
        Assert.Equal(10, _moved.Position.X, 0.6f);
        Assert.False(LinearTransform.Active(_moved));

        SmoothTransform.Translate(_moved, new Vector3(0, 3, 0), 0);
        Assert.Equal(new Vector3(0, 3, 0), _moved.Position);
    }

    [Theory]
    [InlineData(50, 45)]
    [InlineData(200, 180)]
    [InlineData(350, 315)]
    public void AWheelThatIsLetGoTurnsToTheNearestStop(float angle, float stop)
    {
        TransformWheel wheel = _moved.Object.AddComponent<TransformWheel>();
        _moved.LocalEulerAngles = new Vector3(0, angle, 0);
        _game.Frames();
        wheel.OnPress(true);
        wheel.OnPress(false);
        _game.Seconds(2);
        Assert.Equal(TransformWheel.EnumWheelState.Stopped, wheel.State);
        Assert.Equal(stop, (_moved.LocalEulerAngles.Y + 360) % 360, 0.5f);
    }
}
