namespace Kazro.Client.Helpers;

public static partial class GLMisc
{
    /// <summary>The signed-in player's character that has the skill selected, -1 without one.</summary>
    public static int GetMySkillOwnerCharacterId(int skillId) => -1;
}
