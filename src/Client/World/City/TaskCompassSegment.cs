namespace Kazro.Client.World;

/// <summary>One piece of a way, drawn as a flat strip just above the ground.</summary>
public sealed class TaskCompassSegment : Component
{
    const float _SEGMENT_WIDTH = 1, Height = 0.1f;

    /// <summary>Shared by all; the segment made last gives it its picture.</summary>
    static Material? _mat;

    public MeshRenderer MR;
    public Texture Texture;

    readonly Vector3[] _vertices = new Vector3[4];

    protected override void OnCreated()
    {
        if (_mat == null) _mat = new Material("Effect/Additive");
        _mat!.MainTexture = Texture;
        MR.Materials.Clear();
        MR.Materials.Add(_mat);
        MR.Mesh = new Mesh
        {
            Positions = _vertices,
            Uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            Indices = [0, 3, 2, 0, 2, 1],
        };
    }

    public void UpdateContent(Vector3 startPos, Vector3 endPos)
    {
        startPos.Y = endPos.Y = Height;
        Vector3 along = Exact.Normalize(endPos - startPos), aside = new Vector3(along.Z, 0, -along.X) * (_SEGMENT_WIDTH / 2);
        ReadOnlySpan<Vector3> corners = [startPos + aside, endPos + aside, endPos - aside, startPos - aside];
        for (int i = 0; i < corners.Length; i++) _vertices[i] = Transform.ToLocalPoint(corners[i]);
        MR.Mesh!.MeasureBounds();
        MR.Mesh.Upload();
    }
}
