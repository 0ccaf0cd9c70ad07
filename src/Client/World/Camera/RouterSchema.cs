namespace Kazro.Client.World;

/// <summary>How a camera router finds its place: along a path, between paths, behind the character, with two in view.</summary>
public enum RouterSchema { _000, _001, _002, _003, _004, _005, _006 }
