using Kazro.Tables;

namespace Kazro.Client.Net;

/// <summary>An item held or received.</summary>
public sealed class ProtoData_Item
{
    /// <summary>Unique id, 0 for items made by the client.</summary>
    public long itemId;
    /// <summary>Table id.</summary>
    public int cItemId;
    public int itemNum;
    public int level;
    public int star;
    public int curexp;
    /// <summary>1 when locked.</summary>
    public int locked;
    public int attr1;
    public int attr2;
    public int attr3;
    public int attr4;
    /// <summary>Free for the client's own use; no reply carries it.</summary>
    public string ClientUse = "";

    long _last_cItemId;
    GameData_Item? _csv;

    public ProtoData_Item() { }

    /// <summary>A copy.</summary>
    public ProtoData_Item(ProtoData_Item in_ori)
    {
        itemId = in_ori.itemId;
        cItemId = in_ori.cItemId;
        itemNum = in_ori.itemNum;
        level = in_ori.level;
        star = in_ori.star;
        curexp = in_ori.curexp;
        locked = in_ori.locked;
        attr1 = in_ori.attr1;
        attr2 = in_ori.attr2;
        attr3 = in_ori.attr3;
        attr4 = in_ori.attr4;
        ClientUse = in_ori.ClientUse;
        _last_cItemId = in_ori._last_cItemId;
        _csv = in_ori._csv;
    }

    /// <summary>An item made by the client, for display.</summary>
    public ProtoData_Item(int in_csvId, int in_num, int in_star, int in_level, int in_exp, int in_attr1,
        int in_attr2, int in_attr3, int in_attr4)
    {
        cItemId = in_csvId;
        _last_cItemId = in_csvId;
        itemNum = in_num;
        star = in_star;
        level = in_level;
        curexp = in_exp;
        attr1 = in_attr1;
        attr2 = in_attr2;
        attr3 = in_attr3;
        attr4 = in_attr4;
    }

    /// <summary>The item's row, none when the table lacks it.</summary>
    public GameData_Item? Csv
    {
        get
        {
            if (cItemId != _last_cItemId)
            {
                _last_cItemId = cItemId;
                _csv = null;
            }
            return _csv ??= Singleton<DataHub>.Get().GetData<GameData_Item>(cItemId);
        }
    }

    /// <summary>A new array of the first three attributes.</summary>
    public int[] arrAttr => [attr1, attr2, attr3];
}
