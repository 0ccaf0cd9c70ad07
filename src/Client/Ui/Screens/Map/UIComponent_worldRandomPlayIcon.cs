namespace Kazro.Client.Ui;

/// <summary>Where noise has been seen in the city.</summary>
public sealed class UIComponent_worldRandomPlayIcon : UIComponentBase
{
    public override void Reset() { }
}
