namespace Kazro.Client.Ui;

/// <summary>On a child of a layout table: the size of its cell, whatever it shows.</summary>
public sealed class UILayoutElement : Component
{
    public int ElementWidth, ElementHeight;
}
