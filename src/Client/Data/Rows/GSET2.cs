namespace Kazro.Client.Data;

/// <summary>More settings of the device; one row.</summary>
[GlobalCache]
public sealed class GSET2 : TableDesc
{
    /// <summary>Camera distance factor.</summary>
    public float float_field1;

    // Spare columns, written back as read.
    public float float_field2;
    public float float_field3;
    public float float_field4;
    public float float_field5;
    public int int_field1;
    public int int_field2;
    public int int_field3;
    public int int_field4;
    public int int_field5;
}
