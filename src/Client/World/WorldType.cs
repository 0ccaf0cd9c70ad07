namespace Kazro.Client.World;

/// <summary>What is played in a world. Each has a manager scene of its own.</summary>
public enum WorldType
{
    None, City, Level, Title, Debut, OnlineArena, OnlineWorldBoss, Survival, Exam, Drama, GroupRisk, GVEWorldBoss, Integral,
    OnlineGuildBoss, ActorPreview = 1001, StandaloneArena,
}
