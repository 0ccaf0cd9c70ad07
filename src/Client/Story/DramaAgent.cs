namespace Kazro.Client.Story;

/// <summary>Plays a story scene. Its tree calls the public methods by name.</summary>
public class DramaAgent : TreeAgent
{
    bool _end;

    /// <summary>Keeps whether a story has hidden the interface.</summary>
    public static void SetUiManualStatus(bool in_show) { }

    protected override void Update()
    {
        if (_end || RunTree() == TreeStatus.Running) return;
        _end = true;
        Signal<Signal_BT__AgentEnd>.Instance?.Invoke(this);
    }

    public void UI_close(string param0) => UIMgr.CmdUI<UICmd_CloseUI>(param0);

    /// <summary>Takes the player to a marker of a world.</summary>
    public void World_Warp(int in_WorldID, string Marker_name) => SceneSingleton<WorldSceneMgr>.Get().OrNull()?.LoadWorld(in_WorldID, Marker_name);
}
