namespace Kazro.Client.Ui;

/// <summary>Takes a signature of one stroke and draws it as a ribbon; lifting the finger sends the draw.</summary>
public sealed class UICtrl_drawPanel : Component, IDragStartHandler, IDragHandler, IDragEndHandler
{
    enum EnumLotteryState { Process, Complete }

    const int OverAll = 5000;

    public SceneObject uiObj_tip, uiObj_btnSkip;
    /// <summary>Half the ribbon's width.</summary>
    public int lineWidth = 6;
    /// <summary>A stroke grows no longer.</summary>
    public float maxLength = 8000;
    public Shader shader;
    public Color color;
    /// <summary>Repeated along the ribbon.</summary>
    public Texture brush;

    readonly List<Vector3> _vertices = [];
    readonly List<Vector2> _uvs = [];
    readonly List<int> _triangles = [];
    readonly Mesh _mesh = new();
    BoxCollider _box = null!;
    Material _mat = null!;
    MeshRenderer _ribbon = null!;
    CommonEffect? _followEff;
    Vector3 _lastPoint;
    int _length;
    EnumLotteryState _canLottery;

    protected override void OnCreated()
    {
        _box = GetComponent<BoxCollider>()!;
        _mat = new Material(shader) { MainTexture = brush, RenderQueue = OverAll };
        _mat.SetColor("_TintColor", color with { A = 1 });
        _mat.SetFloat("_ZWrite", 1);
        _mat.SetKeyword("AREA_ON", true);
        _ribbon = new SceneObject("handwriting", Transform) { Layer = Object.Layer }.AddComponent<MeshRenderer>();
        _ribbon.Materials.Add(_mat);
    }

    protected override void OnEnabled()
    {
        _vertices.Clear();
        _uvs.Clear();
        _triangles.Clear();
        _length = 0;
        _ribbon.Mesh = null;
    }

    protected override void OnDestroyed()
    {
        Objects.DestroyNow(_mesh);
        Objects.DestroyNow(_mat);
    }

    /// <summary>Waits for a signature; what is drawn already stays.</summary>
    public void Init()
    {
        GLMisc.ClearUiEffect(Transform);
        GLMisc.PlayUIEffect("eff_UI_qianming", Transform, false);
        uiObj_tip.Active = _box.IsOn = true;
        GLMisc.SetButtonEnable(uiObj_btnSkip, true, false);
        _canLottery = EnumLotteryState.Process;
    }

    /// <summary>Takes no stroke and no skip any more.</summary>
    public void Disarm()
    {
        _canLottery = EnumLotteryState.Complete;
        _box.IsOn = false;
        GLMisc.SetButtonEnable(uiObj_btnSkip, false, false);
        _followEff.OrNull()?.Term();
    }

    public void OnDragStart()
    {
        GLMisc.ClearUiEffect(Transform);
        uiObj_tip.Active = false;
        _followEff = GLMisc.PlayUIEffect("eff_UI_qianming_1", Transform, false);
        Bounds area = _box.WorldBounds;
        _mat.SetVector("_Area", new Vector4(area.Min.X, area.Min.Y, area.Max.X, area.Max.Y));
    }

    public void OnDrag(Vector2 delta)
    {
        if (_length > maxLength || Interface.PointOn(Transform, Interface.TouchPosition) is not { } touch) return;
        Vector3 point = new(touch, 0), way = point - _lastPoint;
        _lastPoint = point;
        if (_followEff != null) _followEff!.Body.LocalPosition = point;
        if (_vertices.Count == 0) AddVertex(point, Vector2.Zero);
        else if (way.Length() > 1) Extend(point, way);
    }

    void AddVertex(Vector3 place, Vector2 uv)
    {
        _vertices.Add(place);
        _uvs.Add(uv);
    }

    void Extend(Vector3 point, Vector3 way)
    {
        _length += (int)way.Length();
        Vector3 left = Vector3.Normalize(new Vector3(-way.Y, way.X, 0)) * lineWidth;
        float u = _length % brush.Width / (float)brush.Width;
        AddVertex(point + left, new Vector2(u, 1));
        AddVertex(point - left, new Vector2(u, 0));
        int n = _vertices.Count;
        _triangles.AddRange(n == 3 ? [0, 1, 2] : [n - 4, n - 2, n - 3, n - 3, n - 2, n - 1]);
        _mesh.Positions = [.. _vertices];
        _mesh.Uvs = [.. _uvs];
        _mesh.Indices = [.. _triangles];
        _mesh.MeasureBounds();
        _mesh.Upload();
        _ribbon.Mesh = _mesh;
    }

    public void OnDragEnd() { if (_canLottery == EnumLotteryState.Process) startLottery(); }

    public void startLottery()
    {
        Disarm();
        UI_Gacha.Open?.Callback_sign(false);
    }
}
