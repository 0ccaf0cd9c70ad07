using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>Every kind of buff, on a brute that stands still; the rows are written over as each case needs them.</summary>
public sealed class BuffTests : IDisposable
{
    /// <summary>Rows without a look.</summary>
    const int First = 31, Second = 32, Third = 33;

    readonly Fight _fight = new("ren", "noise_brute");

    public BuffTests()
    {
        _fight.Calm();
        Fight.Place(Brute, 0, 2);
    }

    DCombater Brute => _fight.Target;
    DCombatCore Core => Brute.Core;

    public void Dispose() => _fight.Dispose();

    DCombatBuff? Give(BuffType type, int number = 0, float share = 0, string text = "", int id = First, float life = -1,
        DCombater? to = null, int second = 0)
    {
        GameData_Buff row = Singleton<DataHub>.Get().GetData<GameData_Buff>(id)!;
        row.type = (byte)type;
        row.instant = 1;
        row.cycle = 0;
        row.intParam = [number, second, 0];
        row.floatParam = [share, 0, 0];
        row.stringParam = [text, "", ""];
        return (to ?? Brute).CreateBuff(id, life, _fight.Player.SnapshotCombatContext());
    }

    [Fact]
    public void What_a_buff_puts_on_a_fighter_it_takes_off_again()
    {
        Vector3 front = new(0, 0, 9), back = new(0, 0, -9);
        (BuffType Type, int Number, float Share, Func<bool> Holds)[] cases =
        [
            (BuffType.Vertigo, 0, 0, () => Brute.Priority == StatePriority_StatusVertigo),
            (BuffType.SpeedUp, 0, 0.5f, () => Core is { moveSpeedUpRatio: 1.5f, forceWalk: 1 }),
            (BuffType.Cloaking, 0, 0, () => Brute is { Cloaking: true, BindChar.ActiveModel.Object.Layer: 31 }),
            (BuffType.Armor, 3, -180, () => Core.GetArmorLevel(back) == 3 && Core.GetArmorLevel(front) == 0),
            (BuffType.Invincible, 2, 0, () => Core.GetInvincibleLevel(back) == 2 && Core.GetInvincibleLevel(front) == 2),
            (BuffType.Penetration, 0, 0, () => Brute.BindChar!.ActiveModel!.Object.Layer == 21),
            (BuffType.HitStrike, 7, 90,
                () => Core.FindHitStrikeAction(front)?.skillAction0 == 7 && Core.FindHitStrikeAction(back) is null),
            (BuffType.AttackCombo, 7, 0, () => Core.FindAttackComboAction(back)?.skill == 7),
            (BuffType.ConstFloatHit, 0, 0, () => Core.constFloatHit),
            (BuffType.AttrChange, (int)CharacterAttribKey.HP, 1000,
                () => Brute.MaxHp == Brute.Data.hp * 11 / 10 && Brute.Hp == Brute.MaxHp),
            (BuffType.Weaken, 0, 0, () => Core.InWeaken() && Brute.State == State.Status),
            (BuffType.QTEReady, 0, 0, () => Core.InQTEScope(_fight.Player)),
            (BuffType.LockHp, 1, 0,
                () => Core.lockHpBuffs is [var only] && only.Refuses(rises: false) && !only.Refuses(rises: true)),
            (BuffType.SuckHp, 500, 0, () => Core.GetSuckHpRatio() == 500),
            (BuffType.Immune, int.MinValue | 1, 0,
                () => Core.CanImmunizeBuff((int)BuffType.Vertigo) && Core.CanImmunizeBuff((int)BuffType.Immune)),
            (BuffType.Void, 0, 0, () => Brute.HasBuff(First)),
        ];
        foreach ((BuffType type, int number, float share, Func<bool> holds) in cases)
        {
            Fight.Place(Brute, 0, 0);
            Give(type, number, share, type is BuffType.HitStrike or BuffType.QTEReady ? "Prefab/Effect/eff_qte_ready" : "stun");
            Assert.True(holds(), $"{type} takes effect");
            Brute.DestroyBuff(First);
            Assert.False(holds(), $"{type} ends");
            _fight.Until(() => Brute.State == State.Think, what: $"free after {type}");
            Assert.Equal((Brute.Data.hp, Brute.Data.hp), (Brute.MaxHp, Brute.Hp));
        }
    }

    [Fact]
    public void Buffs_change_hit_points_and_pools()
    {
        long max = Brute.MaxHp;
        foreach ((int amount, float share, long change) in ((int, float, long)[])[(300, 500, 300), (0, 500, max / 20),
            (100, -500, 100 - max / 20), (-50, -500, -50)])
        {
            Core.SetHp(max / 2);
            Give(BuffType.HpChange, amount, share);
            Assert.Equal(change, Brute.Hp - max / 2);
        }
        foreach (BuffType harm in (BuffType[])[BuffType.AtkHarm, BuffType.LightHarm, BuffType.DarkHarm, BuffType.ChaosHarm])
        {
            Core.SetHp(max);
            Give(harm, 10000);
            long plain = max - Brute.Hp;
            Give(harm, 10000, text: "7");
            Assert.True(plain > 0 && max - Brute.Hp == 2 * plain + 7, harm.ToString());
        }
        DCombater player = _fight.Player;
        Give(BuffType.SpChange, -10, to: player);
        Give(BuffType.DpChange, -20, to: player);
        Give(BuffType.RpChange, 30, to: player);
        Give(BuffType.QpChange, 40);
        Assert.Equal((player.MaxSp - 10, player.MaxDp - 20, 30, 40), (player.Sp, player.Dp, player.Rp, Brute.Qp));
        Give(BuffType.LockHp, 1, id: Second);
        Give(BuffType.Terminate);
        Assert.True(Brute.Alive);
        Brute.DestroyBuff(Second);
        Give(BuffType.Terminate);
        Assert.Equal(0, Brute.Hp);
    }

    [Fact]
    public void A_fighter_stays_stunned_until_the_last_stun_ends_and_a_hold_in_the_air_is_not_renewed()
    {
        Give(BuffType.Vertigo, text: "stun", life: 0.5f);
        Give(BuffType.Vertigo, text: "no such clip", id: Second, life: 1);
        Assert.InRange(_fight.Until(() => Brute.State == State.Think), 30, 31);

        Assert.NotNull(Give(BuffType.ConstFloatHit, text: "float", life: 2));
        Assert.Null(Give(BuffType.ConstFloatHit, text: "float"));
        Give(BuffType.Vertigo, id: Third);
        Assert.Equal((StatePriority_StatusFloatUp, 0), (Brute.Priority, Core.vertigo));
        _fight.Until(() => Brute.State == State.Hit);
        _fight.Until(() => Brute.State == State.Think);
    }

    [Fact]
    public void What_ends_with_an_action_leaves_a_later_buff_of_the_same_row_alone()
    {
        Give(BuffType.Armor, 1);
        Brute.CurState!.CreateBuff(First, 1, withinState: true);
        Give(BuffType.Armor, 1);
        Brute.ChangeState(State.Think);
        Assert.True(Brute.HasBuff(First));
    }

    [Fact]
    public void A_cycle_drops_its_rest_and_a_buff_for_the_bench_does_not_age_on_stage()
    {
        GameData_Buff row = Give(BuffType.QpChange, 1)!.Data;
        row.instant = 0;
        row.cycle = 1;
        DCombatBuff buff = Brute.CreateBuff(First, 3, null)!;
        List<int> points = [];
        while (buff.Tick(0.4f)) points.Add(Brute.Qp);
        Assert.Equal([1, 1, 2, 2, 2, 3, 3], points);

        row.tickType = 2;
        buff = Brute.CreateBuff(First, 0.1f, null)!;
        _fight.Steps(30);
        Assert.Equal(0.1f, buff.Life);
    }

    [Fact]
    public void Of_the_changes_of_one_attribute_the_one_that_turned_the_sum_shows()
    {
        List<CommonEffect> effects = [];
        using SignalListener listener = new();
        listener.Listen<Signal_Combat__CombaterEffectRegister>((effect, _) => effects.Add(effect));
        // Rows with an effect each.
        foreach ((int id, int change) in ((int, int)[])[(13, 100), (14, -50), (16, -100)])
            Give(BuffType.AttrChange, (int)CharacterAttribKey.Attack, id: id, second: change);
        Assert.Equal([false, false, true], effects.Select(static effect => effect.Object.Layer != 31));
        Brute.DestroyBuff(16);
        Assert.Equal([true, false], effects[..2].Select(static effect => effect.Object.Layer != 31));
        Assert.Equal(50, Core.attributes.Get(CharacterAttribKey.Attack));
    }
}
