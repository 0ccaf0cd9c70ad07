using System.Globalization;
using Kazro.Client.Combat;
using Kazro.Client.Players;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>
/// What the tables must keep to for several clients to fight one battle. A player's character is steered by hand on one client
/// only, and the rules of QP and of points ask whether it is: so neither may ever decide anything.
/// </summary>
static class FightRules
{
    /// <summary>Kinds of trees: one that every client may run, and one that leaves alone what the monsters share.</summary>
    const string SharedTree = "tree that is the same on all clients", OwnTree = "tree that leaves isManualCount alone";
    const int SkillSlots = 9;

    /// <summary>
    /// Notes for whom a fighter's tree is fit: monsters think on every client, players' characters on their own alone.
    /// </summary>
    public static void CheckTree(Element root, string name, Notes notes)
    {
        static bool Any(Element at, Predicate<Element> wanted) => wanted(at) || at.Children.Exists(child => Any(child, wanted));
        if (!Any(root, static at => at.Name is nameof(DCombatCore.GetDistanceToPlayer) or nameof(DCombatCore.GetManualDtime)))
            notes.Give(SharedTree, name);
        if (!Any(root, static at => at[nameof(DCombatCore.isManualCount)] is not null)) notes.Give(OwnTree, name);
        for (int skill = 0; skill < SkillSlots; skill++)
        {
            string text = skill.ToString(CultureInfo.InvariantCulture);
            if (!Any(root, at => at.Name == nameof(DCombatCore.TryAutoAttack) && at["param0"] == text))
                notes.Give(TreeWithout(skill), name);
        }
    }

    static string TreeWithout(int skill) => $"tree that does without its fighter's skill {skill}";

    public static void Check(List<TableCsv> tables, Notes notes)
    {
        IEnumerable<(T Row, string File, int Line)> All<T>() where T : DataBase => tables.All<T>();
        void Refuse<T>(Predicate<T> wrong, string reason) where T : DataBase => tables.Refuse(notes, wrong, reason);

        const string NoQp = "players' characters must have no QP: it would fill on other clients only";
        Refuse<GameData_Character>(static row => row.type <= (int)TagEnum.Buddy && row.qp != 0, NoQp);
        Refuse<GameData_CharacterLevel>(static row => row.qp != 0, NoQp);
        Refuse<GameData_BuddyAwaken>(static row => row.qp != 0, NoQp);
        Refuse<GameData_Talent>(static row => row.qp != 0, NoQp);
        Refuse<GameData_EquipCore>(static row => row.baseQp != 0 || row.addQp != 0, NoQp);
        Refuse<GameData_EquipGem>(static row => row.attributeType == (int)CharacterAttribKey.QP, NoQp);

        HashSet<int> auxiliary =
            [.. All<GameData_SkillAction>().Where(static each => each.Row.auxID != 0).Select(static each => each.Row.ID)];
        Refuse<GameData_Skill>(row => (SkillType)row.type switch
        {
            SkillType.QTE => row.action.Any(auxiliary.Contains),
            SkillType.Attack or SkillType.Condition => false,
            _ => auxiliary.Contains(row.action.FirstOrDefault(static id => id != 0)),
        }, "an auxiliary can't begin a skill that may cost points, nor be a quick answer: clients would roll for it differently");

        foreach ((GameData_Character row, string file, int line) in All<GameData_Character>())
        {
            if (row.behavior.Length == 0) continue;
            notes.Want(row.type <= (int)TagEnum.Buddy ? OwnTree : SharedTree, row.behavior, file, line);
            for (int skill = 0; skill < SkillSlots; skill++)
                if (row.skills[skill] == 0) notes.Want(TreeWithout(skill), row.behavior, file, line);
        }
        foreach ((GameData_SkillAction row, string file, int line) in All<GameData_SkillAction>())
            WantTimelines(row.actionName, file, line);
        foreach ((GameData_HitAction row, string file, int line) in All<GameData_HitAction>())
            WantTimelines([row.actionName], file, line);

        void WantTimelines(string[] names, string file, int line)
        {
            foreach (string name in names.Distinct())
                if (name.Length > 0) notes.Want("timeline", name, file, line);
        }
    }
}
