namespace Kazro.Client.Ui;

/// <summary>Rolls the values of a gem anew.</summary>
public class UI_Character_equipGem_reroll : Component
{
    /// <summary>The last roll was taken or given up.</summary>
    public bool IsComfirm => true;
}
