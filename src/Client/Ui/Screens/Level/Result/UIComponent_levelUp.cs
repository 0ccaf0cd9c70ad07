namespace Kazro.Client.Ui;

/// <summary>A skill's icon.</summary>
public sealed class UIComponent_levelUp : UIComponentBase
{
    public Sprite uiSprite_icon;

    public override void Reset() { }

    public void Init(Skill? in_skill)
    {
        if (in_skill?.Data is { } row) uiSprite_icon.Source = UIAtlasMgr.Skill.GetSprite(row.icon);
    }
}
