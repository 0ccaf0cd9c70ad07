namespace Kazro.Client.Ui;

/// <summary>What a batch of rerolls is after, and how long it may try. It holds for all gems until the game ends.</summary>
public sealed class UI_Character_equipGem_setting : CharacterPage
{
    /// <summary>The goal that every attribute meets.</summary>
    public const int Any = (int)CharacterAttribKey.Max;
    const int _minCount = 1, _maxCount = 9999, UsualCount = 10;

    static int _nowType;

    public Label[] uiArrLabel_goal = [], uiArrLabel_select = [];
    public Transform uiTrans_goalFrame, uiTrans_selectFrame;
    public Label uiLabel_count;

    int _nowGoalIndex, _count = GetRerollCount;
    /// <summary>The goals being edited: they count once they are saved.</summary>
    int[] _goals = [.. GetAttGoalType];
    int[] _arrAttrSelect = [Any];

    /// <summary>The attribute wished for each line.</summary>
    public static int[] GetAttGoalType { get; private set; } = [Any, Any, Any];
    public static int GetRerollCount { get; private set; } = UsualCount;

    public static void Forget()
    {
        GetAttGoalType = [Any, Any, Any];
        GetRerollCount = UsualCount;
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipGem_setting__setContent)cmd_setContent);

    public void CB_SetAttribute(int row)
    {
        _nowGoalIndex = row;
        refresh();
    }

    public void CB_Select(int row)
    {
        if (row < _arrAttrSelect.Length) _goals[_nowGoalIndex] = _arrAttrSelect[row];
        refresh();
    }

    public void CB_Add() => Count(1);
    public void CB_Sub() => Count(-1);

    public void CB_Save()
    {
        GetAttGoalType = [.. _goals];
        GetRerollCount = _count;
        UI_Character_equipGem_reroll.Opened?.RefreshRerollSetting();
        closeMe();
    }

    public void CB_Close() => closeMe();

    void Count(int step)
    {
        _count = Math.Clamp(_count + step, _minCount, _maxCount);
        refresh();
    }

    void cmd_setContent(ProtoData_Item? in_gemItem)
    {
        if (in_gemItem is null) return;
        int type = EquipKinds.GemTypeOf(in_gemItem);
        if (type != _nowType)
        {
            _nowType = type;
            GetAttGoalType = [Any, Any, Any];
        }
        _goals = [.. GetAttGoalType];
        _count = GetRerollCount;
        _arrAttrSelect = [Any,
            .. (GLMisc.GetGemAttrByType(type) ?? []).Select(static line => line.attributeType)
                .Take(uiArrLabel_select.Length - 1)];
        for (int i = 0; i < uiArrLabel_select.Length; i++)
        {
            RowOf(uiArrLabel_select[i]).Object.Active = i < _arrAttrSelect.Length;
            uiArrLabel_select[i].Text = i < _arrAttrSelect.Length ? NameOf(_arrAttrSelect[i]) : "";
        }
        for (int i = 0; i < uiArrLabel_goal.Length; i++) RowOf(uiArrLabel_goal[i]).Object.Active = in_gemItem.arrAttr[i] > 0;
        refresh();
    }

    void refresh()
    {
        for (int i = 0; i < uiArrLabel_goal.Length; i++) uiArrLabel_goal[i].Text = NameOf(_goals[i]);
        GLMisc.SetLocalY(uiTrans_goalFrame, RowOf(uiArrLabel_goal[_nowGoalIndex]).LocalPosition.Y);
        uiTrans_selectFrame.LocalPosition =
            RowOf(uiArrLabel_select[Math.Max(0, Array.IndexOf(_arrAttrSelect, _goals[_nowGoalIndex]))]).LocalPosition;
        uiLabel_count.Text = $"{_count}";
    }

    static Transform RowOf(Label label) => label.Transform.Parent!;

    static string NameOf(int goal) => (CharacterAttribKey)goal switch
    {
        >= CharacterAttribKey.HP and <= CharacterAttribKey.ChaosDef => GLMisc.GetAttributeTitle(goal),
        CharacterAttribKey.HPFactor => Text("UI_Character__hpFac"),
        CharacterAttribKey.AttackFactor => Text("UI_Character__attackFac"),
        CharacterAttribKey.LightDefFactor => Text("UI_Character__rstLightFac"),
        CharacterAttribKey.DarkDefFactor => Text("UI_Character__rstDarkFac"),
        CharacterAttribKey.ChaosDefFactor => Text("UI_Character__rstChaosFac"),
        _ => Text("UI_Character__any"),
    };
}
