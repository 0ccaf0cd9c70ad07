namespace Kazro.Client.Ui;

/// <summary>Draws from pools.</summary>
public class UI_Gacha : Component
{
    /// <summary>The pools are there.</summary>
    [NotAuthored] public bool isInited;

    /// <summary>Goes on to the draw, or offers what is missing for it.</summary>
    public void Callback_gotoPageSign() { }

    /// <summary>Goes to the draw without asking whether it can be paid.</summary>
    public void GotoPageSignDirectly(int in_count) { }
}
