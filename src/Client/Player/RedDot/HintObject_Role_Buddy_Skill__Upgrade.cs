namespace Kazro.Client.Players;

/// <summary>The next level of a selected skill can be bought.</summary>
public sealed class HintObject_Role_Buddy_Skill__Upgrade : HintObjectLeaf
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Character_skill) || HintObject_Role__Buddy.IterBuddy is not { } buddy) return false;
        foreach (Character character in buddy.UnlockedChars)
            foreach (Skill? skill in character.SkillSystem.Selected ?? [])
                if (GLMisc.IsMySkillCanUpgrade(skill, buddy, out _, out _)) return true;
        return false;
    }
}
