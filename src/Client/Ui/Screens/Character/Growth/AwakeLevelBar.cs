using static Kazro.Client.Players.CharacterAttribKey;

namespace Kazro.Client.Ui;

/// <summary>One stage of awakening, and what it gives.</summary>
public sealed class AwakeLevelBar : Component
{
    const float _AWAKEBAR_MEET_POS_X = 120, _AWAKEBAR_ORI_POS_X = 235, HalfLine = 17.5f;
    const int MaxLevelKey = -2;

    /// <summary>
    /// Attributes that are told together. A group ends its line only when all of it rises, the pool for skills aside.
    /// </summary>
    static readonly CharacterAttribKey[][] Groups =
    [
        [HP, Attack],
        [Critical, Toughness, Dodge, Hit],
        [LightDef, DarkDef, ChaosDef],
        [HPFactor, AttackFactor, LightDefFactor, DarkDefFactor, ChaosDefFactor],
        [SP, DP, RP, QP, DPInc, RPDec, QPDec, CD],
    ];

    static readonly Color Grey = new(0.68f, 0.7f, 0.75f);

    public SceneObject[] uiObj_level = [];
    public SceneObject uiObj_arrow, uiObj_lock, uiObj_chosen;
    public Label[] uiLabel_desc = [];

    public int Awake { get; private set; } = 1;

    public void Init(Buddy? in_buddy, int in_awake, int in_nowAwake)
    {
        if (in_buddy is null) return;
        Object.Active = GLMisc.GetAwakenData(in_buddy.ID, in_awake) is not null;
        if (!Object.Active) return;
        Awake = in_awake;
        SetAttributeDesc(in_buddy);
        CharacterPage.ShowMarker(uiObj_level, in_awake);
        SetStatus(in_buddy.Awaken);
        SwitchBar(in_nowAwake);
    }

    public void SetStatus(int in_buddyAwake)
    {
        uiObj_arrow.Active = in_buddyAwake == Awake;
        uiObj_lock.Active = in_buddyAwake < Awake;
        foreach (Label label in uiLabel_desc) label.Color = uiObj_lock.Active ? Grey : Color.Black;
    }

    public void SwitchBar(int in_nowAwake)
    {
        uiObj_chosen.Active = in_nowAwake == Awake;
        GLMisc.SetLocalX(Transform, uiObj_chosen.Active ? _AWAKEBAR_MEET_POS_X : _AWAKEBAR_ORI_POS_X);
    }

    public void CB_switch() => UI_Character_awake.Opened?.Callback_switchAwake(Awake);

    void SetAttributeDesc(Buddy buddy)
    {
        string[] lines = [.. Lines(buddy).Where(static line => line.Length > 0).Take(uiLabel_desc.Length)];
        for (int i = 0; i < uiLabel_desc.Length; i++) uiLabel_desc[i].Text = lines.ElementAtOrDefault(i) ?? "";
        if (lines.Length is 1 or 2) GLMisc.SetLocalY(uiLabel_desc[0].Transform, lines.Length == 1 ? 0 : HalfLine);
        if (lines.Length == 2) GLMisc.SetLocalY(uiLabel_desc[1].Transform, -HalfLine);
    }

    IEnumerable<string> Lines(Buddy buddy)
    {
        yield return GLMisc.GetAttributeDesc(MaxLevelKey, buddy, Awake);
        int skillLevel = GLMisc.GetOpenSkillMaxLevel(buddy.ID, Awake);
        if (skillLevel > Math.Max(0, GLMisc.GetOpenSkillMaxLevel(buddy.ID, Awake - 1)))
            yield return CharacterPage.Text("UI_Awaken__openLevel", skillLevel);

        string line = "";
        foreach (CharacterAttribKey[] group in Groups)
        {
            foreach (CharacterAttribKey key in group)
                if (Gain(key) != 0) line += GLMisc.GetAttributeDesc((int)key, Gain(key)) + (key == group[^1] ? "" : "  ");
            if (!Array.TrueForAll(group, key => key == SP || Gain(key) != 0)) continue;
            yield return line;
            line = "";
        }
        // What skills gain has a line of its own: behind shares of health and attack it would leave the card.
        if (line.Length > 0) yield return line;
        line = "";
        foreach ((int skill, int levels) in GLMisc.GetSkillIncrement(buddy.ID, Awake))
        {
            line += $"{(CharacterPage.Row<GameData_Skill>(skill) is { } row ? row.name + " " : "")} "
                + $"{GLMisc.GetSkillAttributeKeyDesc(SkillAttribKey.LevelAdd, levels)}";
        }
        yield return line;

        int Gain(CharacterAttribKey key) => key switch
        {
            HP => GLMisc.GetBasisIncrement(buddy.ID, Awake).x,
            Attack => GLMisc.GetBasisIncrement(buddy.ID, Awake).y,
            _ => GLMisc.GetAttriIncrement(key, buddy.ID, Awake),
        };
    }
}
