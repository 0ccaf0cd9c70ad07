namespace Kazro.Engine;

enum Blend : byte { Off, Alpha, Add, Multiply, Premultiplied }
enum Cull : byte { Back, Front, Off }

/// <summary>How a shader's triangles meet what the target holds.</summary>
/// <param name="IsBehind">The depth test lets through what is hidden, and nothing else.</param>
readonly record struct RenderState(Blend Blend, Cull Cull, bool TestsDepth, bool WritesDepth, bool IsBehind = false);
