namespace Kazro.Game.Tests;

/// <summary>
/// Hands at the keys of a level. They run where the guide leads and press J, again and again; those that have learnt it dodge
/// what glints, and shots when they arrive.
/// </summary>
/// <param name="pushes">They hold the stick towards the enemy all the time, not only until he is in reach.</param>
sealed class Hand(bool pushes, bool dodges)
{
    const int Glint = 100, OfEnemies = 5_000_000, PressFrames = 5, DodgeFrames = 15;
    const float InReach = 2.5f, Striking = 5, InSight = 26, Threatening = 4.5f, Arriving = 2, Aslant = 0.38f;

    static readonly (Key Key, Vector2 Push)[] Ways =
        [(Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX), (Key.A, -Vector2.UnitX)];

    readonly List<DCombater> _enemies = [];
    int _frame, _dodged;

    public void Act()
    {
        _frame++;
        _enemies.Clear();
        if (Singleton<DCombatManager>.Get().GetManualCombater() is not { BindChar: { } hero }) return;
        Singleton<DCombatManager>.Get().GetValidHostileCombaters(hero, false, _enemies);
        _enemies.RemoveAll(enemy => enemy is not { Alive: true, Cloaking: false } || hero.Distance(enemy.BindChar!) > InSight);
        DCombater? nearest = _enemies.MinBy(enemy => hero.Distance(enemy.BindChar!));
        float distance = nearest is null ? float.MaxValue : hero.Distance(nearest.BindChar!);
        if (nearest is null) Push(Way.Ahead());
        else Push(pushes || distance > InReach ? Way.To(nearest.BindChar!.Position) : []);

        bool isThreatened = dodges
            && (_enemies.Exists(enemy => enemy.HasBuff(Glint) && hero.Distance(enemy.BindChar!) < Threatening)
                || Objects.FindAll<DCombatBulletSkill>()
                    .Exists(shot => hero.Distance(shot.Body.Position) < Arriving && Flies(shot)));
        if (isThreatened && _frame - _dodged > DodgeFrames) _dodged = _frame;
        Input.PostKey(Key.Space, _frame == _dodged);
        // Who strikes at the air doesn't get on; a lever is struck where the guide ends.
        bool strikes = distance < Striking || (nearest is null && Way.Ahead() is []);
        Input.PostKey(Key.J, strikes && _frame != _dodged && _frame % PressFrames == 0);
    }

    /// <summary>Lets go of all keys.</summary>
    public void Rest()
    {
        Push([]);
        Input.PostKey(Key.Space, false);
        Input.PostKey(Key.J, false);
    }

    /// <summary>A shot of an enemy, rather than a blow: a guard would send it back.</summary>
    static bool Flies(DCombatBulletSkill shot) =>
        shot.bulletID > OfEnemies && Singleton<DataHub>.Get().GetData<GameData_Bullet>(shot.bulletID) is
        { hitStrikeTrigger: DCombatBulletSkill.StrikeReturned };

    static void Push(float[] way)
    {
        Vector2 push = way is [var right, var ahead] ? new Vector2(right, ahead) : Vector2.Zero;
        foreach ((Key key, Vector2 direction) in Ways) Input.PostKey(key, Vector2.Dot(push, direction) > Aslant);
    }
}
