namespace Kazro.Client.Ui;

/// <summary>What each step of a pool gives.</summary>
public class UI_Gacha_stage_detail : Component
{
    public void Callback_switch(int in_index) { }
}
