namespace Kazro.Client.Players;

/// <summary>Lays out the tree of red dots, and tells the widgets what waits at their paths.</summary>
public sealed class HintUIManager : IDisposable
{
    public void RegisterHintUi(string in_name, UIRedDot? in_uiObj) { }
    public void UnRegisterHintUi(string in_name, UIRedDot? in_uiObj) { }
    public void Dispose() { }
}
