namespace Kazro.Client.World;

/// <summary>Looks along a path from the point that is nearest to the character.</summary>
public sealed class CameraSchemaFunc_000 : CameraSchemaFunc;
