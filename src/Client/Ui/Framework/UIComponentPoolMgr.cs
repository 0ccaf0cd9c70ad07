namespace Kazro.Client.Ui;

/// <summary>Keeps rows and widgets that lists use again and again.</summary>
public sealed class UIComponentPoolMgr : Component
{
    /// <summary>Prepares the templates.</summary>
    public void Init() { }
}
