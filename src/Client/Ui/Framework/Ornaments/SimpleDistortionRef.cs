namespace Kazro.Client.Ui;

/// <summary>Names the shader of all distortion effects, so that a setting can switch them off together.</summary>
public sealed class SimpleDistortionRef : Component
{
    public Shader distortionShader;
}
