namespace Kazro.Client.Ui;

/// <summary>A guild icon to choose.</summary>
public abstract class GuildIconCell : UIComponentBase
{
    public Sprite uiSprite_icon;
    public SceneObject uiObj_choosed;

    Action<string>? _chosen;

    public string IconName { get; private set; } = "";

    public override void Reset()
    {
        IconName = "";
        _chosen = null;
        uiObj_choosed.Active = false;
    }

    public void Init(string name, Action<string> chosen)
    {
        IconName = name;
        _chosen = chosen;
        uiSprite_icon.Source = GuildLook.Icon(name);
    }

    public void DoClick() => _chosen?.Invoke(IconName);
}

public sealed class UIComponent_createGuildIcon : GuildIconCell;

public sealed class UIComponent_chooseGuildIcon : GuildIconCell;
