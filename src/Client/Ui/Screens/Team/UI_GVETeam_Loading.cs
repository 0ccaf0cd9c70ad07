namespace Kazro.Client.Ui;

/// <summary>Shows how far each member of a co-op team has loaded.</summary>
public class UI_GVETeam_Loading : Component
{
    public void Callback_updateProg(int in_userId, int in_step) { }
}
