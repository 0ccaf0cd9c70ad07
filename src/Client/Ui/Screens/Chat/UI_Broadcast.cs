namespace Kazro.Client.Ui;

/// <summary>The strip at the top of the screen through which broadcasts run, one after the other.</summary>
public sealed class UI_Broadcast : Component
{
    /// <summary>Where a text sets out, and how far it goes beyond its own width.</summary>
    const float _StartPosX = 580, Way = 1156;

    public SceneObject uiObj_Root;
    public Label uiobj_BroadcastInfo;

    /// <summary>Of the world, in each frame; below 0, since texts run to the left.</summary>
    public float Speed = 10;

    readonly Queue<(string Text, int Runs)> _msgs = [];
    float _EndPosX;
    bool _IsMotion;

    /// <summary>A text that runs again goes behind those that wait.</summary>
    public void AddMsg(string text, int number) => _msgs.Enqueue((text, number));

    public void Clear()
    {
        _msgs.Clear();
        _IsMotion = false;  // a text that comes in the same frame sets out anew
    }

    protected override void OnCreated() => uiObj_Root.Active = false;

    protected override void Update()
    {
        if (_msgs.Count == 0) Close();
        else if (_IsMotion) Move();
        else Get();
    }

    void Close()
    {
        uiObj_Root.Active = false;
        uiobj_BroadcastInfo.Text = "";
    }

    void Get()
    {
        uiObj_Root.Active = true;
        uiobj_BroadcastInfo.Text = _msgs.Peek().Text;
        GLMisc.SetLocalX(uiobj_BroadcastInfo.Transform, _StartPosX);
        _EndPosX = _StartPosX - uiobj_BroadcastInfo.Width - Way;
        _IsMotion = true;
    }

    void Move()
    {
        Transform text = uiobj_BroadcastInfo.Transform;
        text.Position += Vector3.UnitX * Speed;
        if (text.LocalPosition.X >= _EndPosX) return;
        _IsMotion = false;
        (string done, int runs) = _msgs.Dequeue();
        if (runs > 1) AddMsg(done, runs - 1);
    }
}
