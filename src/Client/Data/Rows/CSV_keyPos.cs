namespace Kazro.Client.Data;

/// <summary>The places of the on-screen buttons, one row a button and control scheme. Local, despite its prefix.</summary>
[GlobalCache]
public sealed class CSV_keyPos : TableDesc
{
    /// <summary>The button.</summary>
    public int id;

    /// <summary>The control scheme of the position; 99 marks a built-in default.</summary>
    public int mode;

    /// <summary>Fractions of the window's width and height, "0.5|0.5" for the centre.</summary>
    public string percent = "";

    /// <summary>Button scale.</summary>
    public float scale = 1;
}
