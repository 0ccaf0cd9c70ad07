namespace Kazro.Client.Ui;

/// <summary>Keeps its object turned to the world's camera.</summary>
public sealed class BillBoardFace : Component
{
    /// <summary>Faces away.</summary>
    public bool Revert;
    /// <summary>Turns about the vertical axis only.</summary>
    public bool OnlyChangeY;

    protected override void Update()
    {
        if (!SceneSingleton<WorldSceneMgr>.Valid()
            || SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is not { } camera)
        {
            return;
        }
        Vector3 before = Transform.LocalEulerAngles;
        Transform.Rotation = Rotations.Look(Revert ? -camera.Transform.Forward : camera.Transform.Forward, camera.Transform.Up);
        if (OnlyChangeY) Transform.LocalEulerAngles = before with { Y = Transform.LocalEulerAngles.Y };
    }
}
