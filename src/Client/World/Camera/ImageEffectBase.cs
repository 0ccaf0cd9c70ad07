namespace Kazro.Client.World;

/// <summary>An image effect whose shader is given from outside.</summary>
public abstract class ImageEffectBase : ImageEffect
{
    public Shader? shader;

    Material? _material;

    /// <summary>Made when first used.</summary>
    public override Material? Material
    {
        get
        {
            if (shader == null) return null;
            if (_material == null) _material = new Material(shader!);
            return _material;
        }
    }

    protected override void OnStarted()
    {
        if (shader == null || !shader!.IsUsable) IsOn = false;
    }

    protected override void OnDisabled()
    {
        Objects.DestroyNow(_material);
        _material = null;
    }
}
