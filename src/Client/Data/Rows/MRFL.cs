namespace Kazro.Client.Data;

/// <summary>Recent chat partners.</summary>
public sealed class MRFL : TableDesc
{
    /// <summary>Position in the list, from 0.</summary>
    public int order_id;

    /// <summary>The partner's user id.</summary>
    public int user_id;

    /// <summary>The partner's name.</summary>
    public string name = "";
}
