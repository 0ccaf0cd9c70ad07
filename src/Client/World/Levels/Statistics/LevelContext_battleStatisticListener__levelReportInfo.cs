/*
 * Builds a JSON report from two sources. The team's attributes and skills are turned to text when
 * a team is activated, while hit counts and damage figures build up from the combat signals as
 * long as recording runs. GetReportJsonStr joins both on request. Sides are told apart by the
 * victim's InManual, not by BaseData.
 */
using System.Globalization;
using System.Text;

namespace Kazro.Client.World;

/// <summary>The report that goes to the server with a win: how strong the team was, and how hard both sides hit.</summary>
public sealed class LevelContext_battleStatisticListener__levelReportInfo : LevelContext_battleStatisticListener
{
    /// <summary>By the number of the attribute; none for one that isn't reported. "_f" has its factor applied.</summary>
    static readonly string?[] _attributeKeys = ["HP_f", "Attack_f", "Critical", "Dodge", "LightDef_f", "DarkDef_f", "ChaosDef_f",
        "Toughness", "Hit", "HPFactor", "AttackFactor", "LightDefFactor", "DarkDefFactor", "ChaosDefFactor", "SP", "DP", "RP",
        "QP", "DPInc", "RPDec", null, "CD",];
    /// <summary>
    /// Shared by Describe and its two writers. Describe clears it first, so the writers may only be
    /// called from within it.
    /// </summary>
    static readonly StringBuilder _strBuilder = new();

    /// <summary>
    /// Holds a "team" member without outer braces or a trailing comma, or nothing if no team could
    /// be described.
    /// </summary>
    string _teamAttributeInfo = "";
    long _playerCumulativeDamage, _maxPlayerDamage, _maxEnemyDamage;
    int _playerAttackCount, _playerHitCount;

    public LevelContext_battleStatisticListener__levelReportInfo()
    {
        // Each activation replaces the text, so the report shows the fighters as they were when
        // the latest team was activated.
        Listen<Signal_Player__TeamActivate>((team, _) => _teamAttributeInfo = Describe(team));
        Listen<Signal_Combat__HarmConfirm>(callBack_harmConfirm);
        Listen<Signal_Combat__DamageInfo>(callBack_damageInfo);
    }

    /// <summary>
    /// The report has no single number to give.
    /// </summary>
    public override int GetValue() => -1;
    public long GetCumulativeDamage() => _playerCumulativeDamage;

    public string GetReportJsonStr()
    {
        // The comma comes only with a team. Without one the report still parses, as in
        // {"mpd":0,"med":0,"pac":0,"phc":0,"a":0}.
        string team = _teamAttributeInfo.Length > 0 ? _teamAttributeInfo + "," : "";
        int aided = Singleton<DCombatSetting>.Get().InAidedBattle ? 1 : 0;
        return $$"""{{{team}}"mpd":{{_maxPlayerDamage}},"med":{{_maxEnemyDamage}},"pac":{{_playerAttackCount}},"phc":{{_playerHitCount}},"a":{{aided}}}""";
    }

    void callBack_harmConfirm(GameData_Bullet bulletData, DCombater? in_foot, DCombater? in_ass)
    {
        if (in_foot is null || in_ass is null || !IsRecording) return;
        // A hit on an InManual victim is one the player took; a hit on anyone else counts as an
        // attack by the player.
        if (in_ass.InManual) _playerHitCount++;
        else _playerAttackCount++;
    }

    void callBack_damageInfo(DCombater? in_foot, DCombater? in_ass, long damage, bool critical)
    {
        if (in_foot is null || in_ass is null || damage < 1 || !IsRecording) return;
        if (in_ass.InManual) _maxEnemyDamage = Math.Max(_maxEnemyDamage, damage);
        else
        {
            _maxPlayerDamage = Math.Max(_maxPlayerDamage, damage);
            _playerCumulativeDamage += damage;
        }
    }

    static string Describe(Team? team)
    {
        // Needs the team's fighters to exist already in DCombatManager; otherwise the result is
        // empty and the report leaves the team out.
        if (team is null || Singleton<DCombatManager>.Get().GetCombatTeam(team) is not { } fighters) return "";
        _strBuilder.Clear().Append("\"team\":[");
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i]?.BindChar.OrNull() is not { Data: { } data } character
                || fighters.GetCombater(character) is not { } fighter)
            {
                continue;
            }
            // Looks at the last character rather than at i, since skipped members would otherwise
            // leave a stray comma.
            if (_strBuilder[^1] != '[') _strBuilder.Append(',');
            _strBuilder.Append(CultureInfo.InvariantCulture, $"{{\"char\":{data.ID}");
            WriteAttributes(fighter);
            foreach (Skill? skill in character.SkillSystem.Selected)
                if (skill is { Data: { } row, IsRefSkill: false } && fighter.GetCombatSkill(skill) is { } used)
                    WriteSkill(row.ID, used);
            _strBuilder.Append('}');
        }
        return _strBuilder.Append(']').ToString();
    }

    static void WriteAttributes(DCombater fighter)
    {
        var snapshot = fighter.SnapshotCombatContext();
        // The index is cast to CharacterAttribKey, so the order of the names must match that enum.
        // The null at 20 leaves that attribute out and keeps "CD" at 21.
        for (int key = 0; key < _attributeKeys.Length; key++)
            if (_attributeKeys[key] is { } name)
            {
                _strBuilder.Append(CultureInfo.InvariantCulture,
                    $",\"{name}\":{GLMisc.GetValue(snapshot.attributes, (CharacterAttribKey)key)}");
            }
    }

    static void WriteSkill(int id, DCombatSkill skill)
    {
        // The cooldown is written even at zero, a cost only above zero. Skill 12 with a MaxCD of 5
        // and a UseSP of 3 adds ,"s12_cd":5,"s12_sp":3.
        Write("cd", skill.MaxCD);
        if (skill.UseDP > 0) Write("dp", skill.UseDP);
        if (skill.UseQP > 0) Write("qp", skill.UseQP);
        if (skill.UseRP > 0) Write("rp", skill.UseRP);
        if (skill.UseSP > 0) Write("sp", skill.UseSP);

        void Write(string what, int value) => _strBuilder.Append(CultureInfo.InvariantCulture, $",\"s{id}_{what}\":{value}");
    }
}
