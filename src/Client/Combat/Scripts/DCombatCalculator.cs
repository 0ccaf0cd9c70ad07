using Lua;

namespace Kazro.Client.Combat;

/// <summary>
/// Turns one blow into numbers, by the formulas of the content's script. To those it is "self", and shows both sides' values.
/// </summary>
public sealed partial class DCombatCalculator(CombatContext defender, CombatContext? attacker)
{
    const string Script = "Combat/equation.lua";
    const int Certain = 10_000;

    enum Formula { DodgeCheck, DodgeHarm, CriticalCheck, CriticalHarm, CalcHarm, CalcLightHarm, CalcDarkHarm, CalcChaosHarm }

    static readonly string[] FormulaNames = Array.ConvertAll(Enum.GetNames<Formula>(), static name => "KZ_Combat_" + name);
    static readonly LuaValue[] _handlers = new LuaValue[FormulaNames.Length];
    static readonly Dictionary<string, LuaValue> _expressions = [];
    static LuaTable _calcEnv = new();

    readonly CombatContext _attacker = attacker ?? CombatContext.Default, _defender = defender;

    /// <summary>Of the skill, in parts per 10,000.</summary>
    public int Factor { get; set; }
    /// <summary>The damage so far.</summary>
    public int Harm { get; set; }

    /// <summary>Finds the formulas, before each battle.</summary>
    public static void Init()
    {
        _calcEnv = Singleton<LuaScriptManager>.Get().GetTable(Script, true);
        for (int i = 0; i < _handlers.Length; i++) _handlers[i] = _calcEnv[FormulaNames[i]];
        _expressions.Clear();
        LuaConfig.Expose();
    }

    /// <summary>
    /// The chance of a critical hit, in parts per 10,000: each band of the rating counts a little less than the one before.
    /// </summary>
    public static int CalcCriticalValue(int refValue)
    {
        const int Band = 500, FirstDivisor = 100, DivisorStep = 10, LastDivisor = 300;
        int sum = 0;
        for (int rest = refValue,
            divisor = FirstDivisor; rest > 0; rest -= Band, divisor = Math.Min(divisor + DivisorStep, LastDivisor))
        {
            sum += Math.Min(rest, Band) * FirstDivisor / divisor;
        }
        return sum;
    }

    /// <summary>Always draws, so that the draws don't depend on the values.</summary>
    public bool RandomCheck(int value) => Singleton<DCombatManager>.Get().Random(Certain) < value;
    public bool RandomCheckCritical(int value) => RandomCheck(CalcCriticalValue(value));

    public bool CalcDodgeCheck() => Call(Formula.DodgeCheck).ToBoolean();
    public bool CalcCriticalCheck() => Call(Formula.CriticalCheck).ToBoolean();
    public int CalcDodgeHarm(int baseHarm) => From(baseHarm, Formula.DodgeHarm);
    public int CalcCriticalHarm(int baseHarm) => From(baseHarm, Formula.CriticalHarm);
    public int CalcHarm() => LuaBinding.Whole(Call(Formula.CalcHarm));
    public int CalcLightHarm() => LuaBinding.Whole(Call(Formula.CalcLightHarm));
    public int CalcDarkHarm() => LuaBinding.Whole(Call(Formula.CalcDarkHarm));
    public int CalcChaosHarm() => LuaBinding.Whole(Call(Formula.CalcChaosHarm));

    /// <summary>
    /// The extra damage of a table's row: a number, or an expression of the script's language. 0 for one that fails.
    /// </summary>
    public int CalcExpr(string? formula)
    {
        if (string.IsNullOrEmpty(formula)) return 0;
        if (int.TryParse(formula, System.Globalization.CultureInfo.InvariantCulture, out int number)) return number;
        LuaEnvironment lua = Singleton<LuaEnvironment>.Get();
        if (!_expressions.TryGetValue(formula, out LuaValue chunk))
            _expressions[formula] = chunk = lua.TryLoad("self.Harm = " + formula, LuaScriptManager.CHUNKNAME, _calcEnv, Script);
        return chunk.Type == LuaValueType.Function && Run(chunk, formula, out _) ? Harm : 0;
    }

    int From(int baseHarm, Formula formula)
    {
        Harm = baseHarm;
        return LuaBinding.Whole(Call(formula));
    }

    LuaValue Call(Formula formula)
    {
        Run(_handlers[(int)formula], FormulaNames[(int)formula], out LuaValue result);
        return result;
    }

    bool Run(LuaValue function, string name, out LuaValue result)
    {
        // Before each call: between two of them a buff that the hit sets off may have had a calculator of its own.
        _calcEnv["self"] = LuaValue.FromUserData(this);
        return Singleton<LuaEnvironment>.Get().TryCall(function, Script, name, out result);
    }
}
