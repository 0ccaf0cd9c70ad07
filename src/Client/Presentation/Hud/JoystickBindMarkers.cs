namespace Kazro.Client.Presentation;

/// <summary>Marks a layout with which the stick steers nobody.</summary>
public sealed class JoystickBindDisable : Component;

/// <summary>Marks a layout with which the stick steers on.</summary>
public sealed class JoystickBindEnable : Component;
