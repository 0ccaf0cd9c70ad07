namespace Kazro.Client.World;

/// <summary>A person of the city: stands at a marker or walks a way.</summary>
public sealed class CityNPC : Component
{
    [Names("marker")] public string MarkerName = "";
    /// <summary>Its row among the models.</summary>
    public int RoldID;
    public List<Vector3> PatrolPoints = [];
    public NpcPatrolType LoopType;
    public bool Run;
    public SmoothType Smooth = SmoothType.Slower;
    /// <summary>It is there only when a task parameter has a value: "name=value".</summary>
    public string BtControlCreate = "";
    public bool useCC = true;
    public bool useRVO = true;
}
