namespace Kazro.Client.Ui;

/// <summary>The mark between two dungeons on the bar of a run.</summary>
public sealed class UICtrl_GroupRisk_cutoff : Component
{
    public SceneObject uiSprite_active, uiSprite_inactive;

    int _index = -1;

    public void Init(int in_index)
    {
        _index = in_index;
        Object.Active = true;
        uiSprite_active.Active = false;
        uiSprite_inactive.Active = true;
    }

    public void Callback_activate(int in_current)
    {
        uiSprite_active.Active = in_current >= _index;
        uiSprite_inactive.Active = in_current < _index;
    }
}
