namespace Kazro.Client.Helpers;

// Places and directions in the world.
public static partial class GLMisc
{
    const float ProbeAbove = 1, ProbeLength = 2;
    const float LeastAgentRadius = 0.001f;

    static readonly int _terrainMask = Layers.Mask("Terrain");

    /// <summary>The height of the ground near a place; false, and 0, where there is none.</summary>
    public static bool GetTerrainHeight(Vector3 pos, out float height)
    {
        bool found = Physics.Ray(pos + new Vector3(0, ProbeAbove, 0), -Vector3.UnitY, ProbeLength, _terrainMask, out RayHit hit);
        height = found ? hit.Point.Y : 0;
        return found;
    }

    /// <summary>Puts a model on the ground below it, upright.</summary>
    public static void RectifyHeight(CommonModel? model)
    {
        if (model == null || !model!.Object.Active) return;
        Transform trans = model.CachedTrans;
        if (GetTerrainHeight(trans.Position, out float height)) trans.Position = trans.Position with { Y = height };
        RectifyRotation(trans);
    }

    /// <summary>Levels an object: it looks where it looked, but neither up nor down.</summary>
    public static void RectifyRotation(Transform trans)
    {
        Vector3 ahead = trans.Forward;
        if (ahead.Y != 0) trans.Rotation = Rotations.Look(ahead with { Y = 0 });
    }

    /// <summary>Makes a model one of the crowd, in which all give way to each other; none without a crowd.</summary>
    public static CrowdAgent? GetRVOAgent(CommonModel model)
    {
        Vector3 place = model.CachedTrans.Position;
        CrowdAgent? agent = Crowd.Active?.AddAgent(new Vector2(place.X, place.Z), place.Y);
        if (agent is not null && model.CC is { } body)
        {
            agent.Radius = MathF.Max(LeastAgentRadius, body.Radius);
            agent.Height = body.Height;
        }
        return agent;
    }
}
