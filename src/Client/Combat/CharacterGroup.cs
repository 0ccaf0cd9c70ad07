namespace Kazro.Client.Combat;

/// <summary>Monsters that appear and are counted together.</summary>
public class CharacterGroup;
