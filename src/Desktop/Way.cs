using System.Numerics;

namespace Kazro.Desktop;

/// <summary>What a player reads from the city's trail and a level's guide: where to push the stick.</summary>
static class Way
{
    const float Arrived = 0.7f, Touching = 0.15f, Reach = 2;

    /// <summary>To the right and ahead, as the camera sees it; empty at the goal and without one.</summary>
    public static float[] Ahead()
    {
        WorldMarker? goal = WorldGuideMarker.Current.OrNull()
            ?? UIMgr.GetUI<UI_TaskCompass>(Name_UI.UI_TaskCompass)?.NowTraceMarker;
        return goal is null ? [] : To(goal.CachedTrans.Position);
    }

    /// <summary>The same for any place.</summary>
    public static float[] To(Vector3 goal)
    {
        if (Singleton<CharacterManager>.Get().Target.OrNull() is not { } hero || NavMesh.Current is not { } ground
            || SceneSingleton<WorldTargetInput>.Get() is not { HasControls: true })
        {
            return [];
        }
        List<Vector3> corners = [];
        if (!ground.FindNearest(hero.Position, Reach, out Vector3 from) || !ground.FindNearest(goal, Reach, out Vector3 to)
            || !ground.FindPath(from, to, corners))
        {
            return [];
        }
        int next = corners.FindIndex(corner => Vector3.Distance(corner, from) > Arrived);
        if (next < 0) return [];
        // Who turns before he is round a corner pushes against it, and may never get past.
        if (next > 0 && Vector3.Distance(corners[next - 1], from) > Touching && ground.IsBlocked(from, corners[next], out _))
            next--;
        Vector3 way = corners[next] - from;
        Vector3 right = Vector3.Transform(Vector3.UnitX, SceneSingleton<GameMain>.Get()!.MainCamera!.Transform.Rotation);
        Vector2 push = Vector2.Normalize(new Vector2(way.X * right.X + way.Z * right.Z, way.Z * right.X - way.X * right.Z));
        return [push.X, push.Y];
    }
}
