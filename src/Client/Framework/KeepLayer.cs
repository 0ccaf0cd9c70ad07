namespace Kazro.Client.Framework;

/// <summary>Puts its object, with all below it, back on the layer that it was made on.</summary>
public sealed class KeepLayer : Component
{
    int _layer;

    protected override void OnCreated() => _layer = Object.Layer;

    protected override void Update()
    {
        if (Object.Layer != _layer) Misc.SetLayer(Object, _layer);
    }
}
