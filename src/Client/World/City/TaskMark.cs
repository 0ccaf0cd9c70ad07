namespace Kazro.Client.World;

/// <summary>Shows from afar whom the traced task is about: over him, while its way ends within talking distance.</summary>
public sealed class TaskMark : Component
{
    const float TalkingDistance = 3.2f;
    /// <summary>From this far on it grows with the distance, so that it stays as large to the eye.</summary>
    const float KeepsSizeFrom = 9;

    public SceneObject Shown;

    protected override void LateUpdate()
    {
        WorldMarker? goal = UIMgr.GetUI<UI_TaskCompass>(Name_UI.UI_TaskCompass) is { } compass
            && compass.IsUIContentShow()
            ? compass.NowTraceMarker
            : null;
        Vector3 place = Transform.Position;
        Shown.Active = goal is not null
            && Vector3.Distance(goal.CachedTrans.Position with { Y = place.Y }, place) < TalkingDistance;
        if (!Shown.Active || SceneSingleton<GameMain>.Get()!.MainCamera.OrNull() is not { } eye) return;
        Transform.LocalScale = Vector3.One * Math.Max(1, Vector3.Distance(eye.Transform.Position, place) / KeepsSizeFrom);
    }
}
