namespace Kazro.Engine;

enum Blend : byte { Off, Alpha, Add, Multiply, Premultiplied }
enum Cull : byte { Back, Front, Off }

/// <summary>How a shader's triangles meet what the target holds.</summary>
readonly record struct RenderState(Blend Blend, Cull Cull, bool TestsDepth, bool WritesDepth);
