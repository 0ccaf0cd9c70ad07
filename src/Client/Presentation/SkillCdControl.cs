namespace Kazro.Client.Presentation;

/// <summary>The skill buttons of a battle.</summary>
public sealed class SkillCdControl : Component
{
    /// <summary>The button of the quick answer.</summary>
    public const int QTE_KEY = 7;

    public Component[] uiArrScript_skillBtn = [];
}
