namespace Kazro.Client.Ui;

/// <summary>Which trait prevails over which; its layout holds all of it.</summary>
public sealed class UIComponent_CodexModule_attrClass : CodexModule
{
    public void Init() => SetTitle(uiLabel_moduleName.Key);
}
