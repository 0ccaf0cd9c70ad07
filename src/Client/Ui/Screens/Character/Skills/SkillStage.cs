namespace Kazro.Client.Ui;

/// <summary>Plays a skill.</summary>
public sealed class SkillStage : Component
{
    public void Play(Buddy buddy, Skill skill) { }
}
