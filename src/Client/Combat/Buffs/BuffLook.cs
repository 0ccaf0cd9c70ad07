/*
 * Parses a buff row's effect and material texts on the first call of Of, and hands the same result
 * to later calls for that row object.
 */
using System.Runtime.CompilerServices;

namespace Kazro.Client.Combat;

/// <summary>What a buff's row says about its look, taken apart once.</summary>
sealed class BuffLook
{
    static readonly ConditionalWeakTable<GameData_Buff, BuffLook> Known = [];

    public readonly List<(string Path, string BindPoint, bool FollowRot)> Effects = [];
    public readonly string[] MatModifiers;

    BuffLook(GameData_Buff row)
    {
        for (int i = 0; i < row.effectName.Length; i++)
        {
            if (string.IsNullOrEmpty(row.effectName[i])) continue;
            // A missing entry counts as empty: "" gives v_root without rotation, ":true" gives
            // v_root with it, "hand:true" gives hand with it.
            string[] parts = (row.bindPoint.ElementAtOrDefault(i) ?? "").Split(':');
            Effects.Add((row.effectName[i], parts[0].Length > 0 ? parts[0] : "v_root", parts is [_, "true", ..]));
        }
        MatModifiers = row.matMod.Split(';', StringSplitOptions.RemoveEmptyEntries);
    }

    public static BuffLook Of(GameData_Buff row) => Known.GetValue(row, static row => new BuffLook(row));
}
