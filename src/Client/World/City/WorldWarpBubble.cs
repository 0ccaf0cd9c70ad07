namespace Kazro.Client.World;

/// <summary>The label over a warp point: one look from afar, another from near by.</summary>
public sealed class WorldWarpBubble : Component
{
    public SceneObject uiObj_far = null!;
    public SceneObject uiObj_near = null!;
    public Label uiLabel_text = null!;
    public float SwitchDistance = 3;
    public int WorldId;

    protected override void OnCreated()
    {
        uiObj_far.Active = false;
        uiObj_near.Active = false;
        uiLabel_text.Text = GoTo(WorldId) ?? "";
        Refresh();
        (GetComponent<BillBoardFace>() ?? Object.AddComponent<BillBoardFace>()).Revert = true;
    }

    protected override void Update() => Refresh();

    void Refresh()
    {
        if (IsNear(Transform, SwitchDistance) is not { } near) return;
        uiObj_far.Active = !near;
        uiObj_near.Active = near;
    }

    /// <summary>"To the harbour", or none for a world without a row.</summary>
    internal static string? GoTo(int world) =>
        Singleton<DataHub>.Get().GetData<GameData_World>(world) is { } row
            ? string.Format(Localization.Get("WorldWarpBubble_goto"), row.name)
            : null;

    /// <summary>The player's character is nearer than that; none while there is none to control.</summary>
    internal static bool? IsNear(Transform label, float distance)
    {
        if (!SceneSingleton<WorldTargetInput>.Valid() || Singleton<CharacterManager>.Get().Target.OrNull() is not { } target)
            return null;
        return Vector3.Distance(target.Position, label.Position) < distance;
    }
}
