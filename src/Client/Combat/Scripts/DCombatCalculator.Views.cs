/*
 * Answers what a formula script reads, writes and calls on self. Run puts the calculator into the
 * script's environment as user data, and Lua then sends member access through the metatable Shown,
 * which all calculators share. Reads look in Members, filled once by ListMembers, and fall back to
 * LuaBinding.Read for other names. Writes reach Harm and Factor only; CalcExpr relies on this, as
 * its chunk assigns self.Harm and it then returns Harm.
 */
using Lua;

namespace Kazro.Client.Combat;

// What formulas read as self.ATK_Attack, self.DEF_LightDef and so on. They are asked at every hit: by a table, without
// reflection.
public sealed partial class DCombatCalculator : ILuaUserData
{
    const int Light = 0, Dark = 1, Chaos = 2;

    /// <summary>
    /// Built once for the type, so a reader must take its calculator as the argument and never
    /// capture one.
    /// </summary>
    static readonly Dictionary<string, Func<DCombatCalculator, LuaValue>> Members = ListMembers();
    static readonly LuaTable Shown = new()
    {
        ["__index"] = new LuaFunction("index", static (call, _) =>
        {
            var (self, name) = (call.GetArgument<DCombatCalculator>(0), call.GetArgument<string>(1));
            return new(call.Return(Members.TryGetValue(name, out Func<DCombatCalculator, LuaValue>? read)
                ? read(self)
                : LuaBinding.Read(self, name)));
        }),
        ["__newindex"] = new LuaFunction("newindex", static (call, _) =>
        {
            var (self, name, value) = (call.GetArgument<DCombatCalculator>(0), call.GetArgument<string>(1),
                LuaBinding.Whole(call.GetArgument(2)));
            if (name == nameof(Harm)) self.Harm = value;
            else if (name == nameof(Factor)) self.Factor = value;
            else throw new InvalidOperationException($"{name} can't be written");
            return new(call.Return());
        }),
    };

    LuaTable? ILuaUserData.Metatable { get => Shown; set { } }

    static Dictionary<string, Func<DCombatCalculator, LuaValue>> ListMembers()
    {
        var members = new Dictionary<string, Func<DCombatCalculator, LuaValue>>
        {
            [nameof(Factor)] = static self => self.Factor,
            [nameof(Harm)] = static self => self.Harm,
        };
        void View(string suffix, Func<CombatContext, int> value)
        {
            members["ATK_" + suffix] = self => value(self._attacker);
            members["DEF_" + suffix] = self => value(self._defender);
        }
        void Roll(string name, Func<DCombatCalculator, int, bool> roll)
        {
            // One function object serves all calculators, so the script has to pass self first, as
            // self:RandomCheck(500) does.
            var function = new LuaFunction(name,
                (call,
                    _) => new(call.Return(roll(call.GetArgument<DCombatCalculator>(0), LuaBinding.Whole(call.GetArgument(1))))));
            members[name] = _ => function;
        }

        View("HP", static side => unchecked((int)side.HP));
        View("Level", static side => side.level);
        // At most one of these three is nonzero: with attackType 1 and an attack of 300 they read
        // 0, 300 and 0.
        View("LightAtt", static side => side.attackType == Light ? Attack(side) : 0);
        View("DarkAtt", static side => side.attackType == Dark ? Attack(side) : 0);
        View("ChaosAtt", static side => side.attackType == Chaos ? Attack(side) : 0);
        View("MaxHP", static side => Attribute(side, CharacterAttribKey.HP) + side.bonusHp);
        View("Attack", Attack);
        // Goes by the enum's order: a key placed before Attack gets no view here. HP and Attack
        // have their own above, which add the bonuses.
        foreach (CharacterAttribKey key in Enum.GetValues<CharacterAttribKey>())
            if (key is > CharacterAttribKey.Attack and < CharacterAttribKey.Max)
                View(key.ToString(), side => Attribute(side, key));
        Roll(nameof(RandomCheck), static (self, value) => self.RandomCheck(value));
        Roll(nameof(RandomCheckCritical), static (self, value) => self.RandomCheckCritical(value));
        return members;
    }

    /// <summary>
    /// The bonus is added after the floor at 0: an attribute of -50 with a bonus of 30 gives 30.
    /// </summary>
    static int Attack(CombatContext side) => Attribute(side, CharacterAttribKey.Attack) + side.bonusAttack;
    static int Attribute(CombatContext side, CharacterAttribKey key) => Math.Max(0, GLMisc.GetValue(side.attributes, key));
}
