namespace Kazro.Client.Helpers;

// Small mutable records with identity: ready-made values are new instances on every read, since callers
// fill them in. Equals compares the fields; hash containers go by identity.

/// <summary>A pair of integers.</summary>
public sealed class VecInt2(int in_x, int in_y)
{
    public int x = in_x;
    public int y = in_y;

    public int acquireId => x;
    public int stepId => y;

    public static VecInt2 zero => new(0, 0);
    public static VecInt2 one => new(1, 1);
    /// <summary>The "not found" answer of look-ups.</summary>
    public static VecInt2 minusOne => new(-1, -1);

    public bool Equals(VecInt2? other) => other != null && x == other.x && y == other.y;
}

/// <summary>Three integers.</summary>
public sealed class VecInt3(int in_x, int in_y, int in_z)
{
    public int x = in_x;
    public int y = in_y;
    public int z = in_z;

    public static VecInt3 zero => new(0, 0, 0);

    public bool Equals(VecInt3? other) => other != null && x == other.x && y == other.y && z == other.z;
}

/// <summary>Four integers.</summary>
public sealed class VecInt4(int in_x, int in_y, int in_z, int in_w)
{
    public int x = in_x;
    public int y = in_y;
    public int z = in_z;
    public int w = in_w;

    public static VecInt4 zero => new(0, 0, 0, 0);

    public bool Equals(VecInt4? other) =>
        other != null && x == other.x && y == other.y && z == other.z && w == other.w;
}

/// <summary>A pair of floats.</summary>
public sealed class VecFloat2(float in_x, float in_y)
{
    public float x = in_x;
    public float y = in_y;

    public static VecFloat2 zero => new(0, 0);
}

/// <summary>A unique id and a count.</summary>
public sealed class VecLongInt(long in_x, int in_y)
{
    public long x = in_x;
    public int y = in_y;

    public static VecLongInt zero => new(0, 0);

    public bool Equals(VecLongInt? other) => other != null && x == other.x && y == other.y;
}

/// <summary>A unique id and two integers.</summary>
public sealed class VecLongIntInt(long in_x, int in_y, int in_z)
{
    public long x = in_x;
    public int y = in_y;
    public int z = in_z;

    public static VecLongIntInt zero => new(0, 0, 0);

    public bool Equals(VecLongIntInt? other) => other != null && x == other.x && y == other.y && z == other.z;
}

/// <summary>A text and an integer.</summary>
public sealed class VecStrInt(string in_x, int in_y)
{
    public string x = in_x;
    public int y = in_y;

    public string Str { get => x; set => x = value; }
    public int Int { get => y; set => y = value; }

    public static VecStrInt zero => new("", 0);
    /// <summary>Shared answer of look-ups that find nothing; not to be changed.</summary>
    public static readonly VecStrInt zeroForRead = new("", 0);

    public bool Equals(VecStrInt? other) => other != null && x == other.x && y == other.y;
}

/// <summary>Two texts and an integer.</summary>
public sealed class VecStrStrInt(string in_x, string in_y, int in_z)
{
    public string x = in_x;
    public string y = in_y;
    public int z = in_z;

    public static VecStrStrInt zero => new("", "", 0);
    /// <summary>Shared answer of look-ups that find nothing; not to be changed.</summary>
    public static readonly VecStrStrInt zeroForRead = new("", "", 0);

    public bool Equals(VecStrStrInt? other) => other != null && x == other.x && y == other.y && z == other.z;
}

/// <summary>Two integers and a text.</summary>
public sealed class VecIntIntStr(int in_x, int in_y, string in_z)
{
    public int x = in_x;
    public int y = in_y;
    public string z = in_z;

    public static VecIntIntStr zero => new(0, 0, "");
}

/// <summary>Two integers, a text and an integer.</summary>
public sealed class VecIntIntStrInt(int in_a, int in_b, string in_c, int in_d)
{
    public int a = in_a;
    public int b = in_b;
    public string c = in_c;
    public int d = in_d;

    public bool Equals(VecIntIntStrInt? other) =>
        other != null && a == other.a && b == other.b && c == other.c && d == other.d;
}

/// <summary>Texts and integers in turn.</summary>
public sealed class VecStrIntStrInt(string in_a, int in_b, string in_c, int in_d)
{
    public string a = in_a;
    public int b = in_b;
    public string c = in_c;
    public int d = in_d;

    public bool Equals(VecStrIntStrInt? other) =>
        other != null && a == other.a && b == other.b && c == other.c && d == other.d;
}

/// <summary>A player's line in the statistics of a co-op battle.</summary>
public sealed class VecDCombatStatistic(int in_v1, long in_v2, int in_v3, int in_v4, int in_v5)
{
    /// <summary>User id.</summary>
    public int v1 = in_v1;
    /// <summary>Damage dealt.</summary>
    public long v2 = in_v2;
    /// <summary>Combo count.</summary>
    public int v3 = in_v3;
    /// <summary>Hits taken.</summary>
    public int v4 = in_v4;
    /// <summary>1 for the best player, else 0.</summary>
    public int v5 = in_v5;

    public static VecDCombatStatistic zero => new(0, 0, 0, 0, 0);
}

/// <summary>An entry of the menu opened on another player.</summary>
public sealed class VecPlayerOperation(string in_btnName, EnumPlayerOperation inEnumOperation, Action<int> in_action)
{
    public string BtnName = in_btnName;
    public EnumPlayerOperation EnumOperation = inEnumOperation;
    public Action<int> Action = in_action;
}

/// <summary>What the menu opened on another player offers.</summary>
public enum EnumPlayerOperation
{
    AddFriend,
    DeleteFriend,
    GoChat,
    SpecialAttention,
    GroupKick,
    GroupAdminTransfer,
    BlockUser,
    CallFBI,
    SpecialAttentionNo,
    END,
}

/// <summary>Seven floats.</summary>
public sealed class Vector7(float in_1, float in_2, float in_3, float in_4, float in_5, float in_6, float in_7)
{
    public float v1 = in_1;
    public float v2 = in_2;
    public float v3 = in_3;
    public float v4 = in_4;
    public float v5 = in_5;
    public float v6 = in_6;
    public float v7 = in_7;
}
