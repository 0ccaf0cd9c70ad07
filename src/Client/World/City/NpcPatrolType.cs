namespace Kazro.Client.World;

/// <summary>What a person of the city does at the end of its way.</summary>
public enum NpcPatrolType { NotLoop, Loop123123, Loop12321, FadeNotLoop, FadeLoop123123 }
