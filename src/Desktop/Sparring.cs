using System.Numerics;
using Kazro.Tables;

namespace Kazro.Desktop;

/// <summary>
/// Sets the actor preview up for a <see cref="Strip"/>: enemies that stand still, a little to the side, where the player doesn't
/// hide them.
/// </summary>
static class Sparring
{
    /// <summary>Degrees to the right of the view.</summary>
    const float Aside = 35;
    const int CalmSteps = 120, SettlingSteps = 40, Glint = 100;

    static ActorPreviewMainMgr Preview => SceneSingleton<ActorPreviewMainMgr>.Get()!;
    static DCombater Player => Bout.Combat.GetManualCombater()!;
    static DCombater Enemy => Preview.Targets[0];

    /// <summary>Fresh enemies, the first so many metres away.</summary>
    /// <param name="how">"broken": it is open to a quick answer; "threat": it holds its blow until the player acts; "core" and a
    /// skill: the player wears it.</param>
    public static string Spar(float distance, string[] how)
    {
        if (how is ["core", var skill]) Wear(int.Parse(skill));
        Calm();
        Preview.ClearTargets();
        Preview.CreateTargets();
        Line(distance);
        if (how is ["broken"]) Enemy.EarnQp(Enemy.MaxQp);
        if (how is ["threat"])
        {
            Provoke(0);
            for (int step = 0; step < CalmSteps && !Enemy.HasBuff(Glint); step++) Steps(1);
            Enemy.ScaleTime(0);
        }
        return Enemy.Data.alias;
    }

    /// <summary>The first enemy uses a skill from so many metres away.</summary>
    public static string Provoke(int skill, float distance)
    {
        Calm();
        Line(distance);
        Provoke(skill);
        return Enemy.Data.alias;
    }

    static void Provoke(int skill)
    {
        Enemy.SetSearchTarget(Player);
        Enemy.Core.TryAutoAttack(skill);
    }

    static void Wear(int skill)
    {
        Character character = Player.BindChar!;
        character.SkillSystem.GetSelectSkillByKey((int)ControlButton.LT)!.Refer(
            new Skill(Singleton<DataHub>.Get().GetData<GameData_Skill>(skill)!));
        Signals.Find<Signal_Player__TeamActivate>()?.Invoke(Player.Team!.BindTeam, character.OwnerBuddy);
    }

    /// <summary>What is left of the last attack runs out.</summary>
    static void Calm()
    {
        foreach (DCombater target in Preview.Targets) target.Core.DropTree();
        for (int step = 0; step < CalmSteps; step++)
        {
            Player.Core.SetHp(Player.MaxHp);
            Steps(1);
        }
    }

    /// <summary>
    /// The two face each other across the middle, the others stand behind the first; then the camera comes to rest.
    /// </summary>
    static void Line(float distance)
    {
        Quaternion view = Rotations.Look(SceneSingleton<WorldCameraCradle>.Get()!.AxisToDirInWorld(Vector2.UnitY));
        Quaternion along = Exact.Multiply(view, Rotations.AngleAxis(Aside, Vector3.UnitY));
        Player.BindChar!.SetLocation(Exact.Rotate(new Vector3(0, 0, -distance / 2), along), along);
        for (int i = 0; i < Preview.Targets.Count; i++)
        {
            Vector3 place = new(i == 0 ? 0 : i % 2 == 0 ? 1.5f : -1.5f, 0, distance / 2 + (i + 1) / 2 * 0.8f);
            Preview.Targets[i].Core.DropTree();
            Preview.Targets[i].Core.WatchOn("", "", 0);  // else it goes on circling
            Preview.Targets[i].BindChar!.SetLocation(Exact.Rotate(place, along),
                Exact.Multiply(along, Rotations.AngleAxis(180, Vector3.UnitY)));
        }
        Steps(SettlingSteps);
        UIMgr.ClearFloating();
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Bout.Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
    }
}
