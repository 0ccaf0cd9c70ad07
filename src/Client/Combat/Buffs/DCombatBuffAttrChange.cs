namespace Kazro.Client.Combat;

/// <summary>Changes one attribute by a fixed amount and a share of the character's own value.</summary>
public sealed class DCombatBuffAttrChange : DCombatBuff
{
    /// <summary>The sum of the changes of one attribute, and the buff whose effects stand for it.</summary>
    public record struct FinalValue(int value, DCombatBuffAttrChange? represent);

    static readonly FinalValue[] ByKey = new FinalValue[Enum.GetValues<CharacterAttribKey>().Length];

    int _changeValue;

    CharacterAttribKey Key => (CharacterAttribKey)Data.intParam[0];

    /// <summary>Of the buffs on one attribute only one shows its effects: the one that last turned their sum around.</summary>
    public static void CheckEffect(DCombatCore core)
    {
        foreach (DCombatBuffAttrChange buff in core.attrChangeBuffs)
        {
            ref FinalValue final = ref ByKey[(int)buff.Key];
            int sum = final.value + buff._changeValue;
            bool represents = final.represent is null || sum < 0 != final.value < 0;
            if (represents && final.represent is { } before) ShowEffect(before, false);
            ShowEffect(buff, represents);
            final = new FinalValue(sum, represents ? buff : final.represent);
        }
        Array.Clear(ByKey);
    }

    public static void ShowEffect(DCombatBuffAttrChange buff, bool visible)
    {
        foreach (CommonEffect effect in buff._effects) GLMisc.ShowEffect(effect, visible);
    }

    protected override void Trigger()
    {
        // The product is wide: a tenth of a boss's HP would overflow on its way.
        long own = _core.BindChar.GetAttributes().Get(Key);
        _changeValue = Data.intParam[1] + (int)(own * (int)Data.floatParam[0] / PartsOfAll);
        Add(_changeValue);
        _core.attrChangeBuffs.Add(this);
        if (Key == CharacterAttribKey.HP) ChangeHp(Math.Max(_changeValue, 0));
        CheckEffect(_core);
    }

    protected override void Finish()
    {
        if (!_core.attrChangeBuffs.Remove(this)) return;
        Add(-_changeValue);
        if (Key == CharacterAttribKey.HP) ChangeHp(0);
        CheckEffect(_core);
    }

    void Add(int change) => _core.attributes.Set(Key, _core.attributes.Get(Key) + change);
}
