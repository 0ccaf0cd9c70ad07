namespace Kazro.Client.Data;

/// <summary>The settings of the device; one row.</summary>
[GlobalCache]
public sealed class GSET : TableDesc
{
    /// <summary>Bits 0 to 3: graphic level; bit 4: eco mode; bit 5: high frame rate.</summary>
    public int graphic_bit;

    /// <summary>Main volume.</summary>
    public float vol_main;

    /// <summary>Music volume.</summary>
    public float vol_bgm;

    /// <summary>Volume of the normal sound-effect channel.</summary>
    public float vol_normal_eff;

    /// <summary>Volume of the voice channel.</summary>
    public float vol_voice_eff;

    /// <summary>Volume of the interface sound channel.</summary>
    public float vol_ui_eff;

    /// <summary>Bit 0: camera follows automatically; bit 1: other players shown; bit 2: combined power values shown.</summary>
    public int control_bit;

    /// <summary>Manual camera rotation factor.</summary>
    public float control_camera_rot_factor;

    /// <summary>The control scheme, which also picks the rows of <see cref="CSV_keyPos"/>.</summary>
    public int player_control_type;
}
