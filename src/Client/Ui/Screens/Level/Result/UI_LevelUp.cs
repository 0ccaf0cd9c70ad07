namespace Kazro.Client.Ui;

/// <summary>Tells that a character has risen in level, and what has grown. Further notices wait their turn.</summary>
public sealed class UI_LevelUp : UIBase
{
    const int _MAX_ATTRIBUTE_CHANGE = 5, AttributeCount = 22, LineHeight = 36;
    const float _PRE_TITLE_OFFSET = -20, _LINE2_START_Y = -127, DeafSeconds = 1;

    public Label uiLabel_title, uiLabel_preLevel, uiLabel_nowLevel;
    public Transform uiTrans_preTitle, uiTrans_line2, uiTrans_body;
    public SceneObject[] uiArrObj_line = [];
    public Label[] uiArrLabel_title = [], uiArrLabel_from = [], uiArrLabel_to = [];
    public UICtrl_LevelUp uiCtrl_skills;
    public Sprite uiSprite_bg;
    public TextureWidget uiTexture_portrait;

    readonly Queue<LevelUpInfo> _listParamInfos = [];
    bool _inited;

    public override void Init()
    {
        base.Init();
        _listParamInfos.Clear();
        _inited = false;
    }

    public void CB_click()
    {
        if (_timeBeginShow == 0 || Now - _timeBeginShow < DeafSeconds) return;
        if (_listParamInfos.TryDequeue(out LevelUpInfo? next)) refresh(next);
        else closeMe();
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_LevelUp__SetContent)cmd_SetContent);

    internal override bool GoesOn => true;

    internal override bool TakesBackKey()
    {
        CB_click();
        return true;
    }

    protected override void callBack_Release_A(int in_index) => CB_click();

    void cmd_SetContent(Character in_char, int in_preLevel, int in_nowLevel)
    {
        LevelUpInfo notice = new(in_char, in_preLevel, in_nowLevel);
        if (_inited)
        {
            _listParamInfos.Enqueue(notice);
            return;
        }
        refresh(notice);
        GLMisc.PlayUIEffect("eff_UI_shenjitishi", Transform, false);
    }

    void refresh(LevelUpInfo notice)
    {
        _inited = true;
        if (notice.Char.OrNull()?.Data is not { } row || At(row, notice.PreLevel) is not { } before
            || At(row, notice.NowLevel) is not { } after)
        {
            return;
        }
        uiLabel_title.Text = LevelLooks.Text("Code_UI_LevelUp__levelUp", row.name);
        uiTexture_portrait.Texture = GLMisc.LoadUITexture(GLMisc.GetLiPortraitBySkin(notice.Char), "Skin");
        uiLabel_preLevel.Text = $"{notice.PreLevel}";
        uiLabel_nowLevel.Text = $"{notice.NowLevel}";
        GLMisc.SetLocalX(uiTrans_preTitle,
            uiLabel_preLevel.Transform.LocalPosition.X - uiLabel_preLevel.Width + _PRE_TITLE_OFFSET);

        CharacterAttribute rise = CharacterAttribute.Minus(after, before);
        int[] grown = [.. Enumerable.Range(0, AttributeCount).Where(key => GLMisc.GetValue(rise, (CharacterAttribKey)key) > 0)];
        for (int i = 0; i < _MAX_ATTRIBUTE_CHANGE; i++)
        {
            uiArrObj_line[i].Active = i < grown.Length;
            if (i >= grown.Length) continue;
            uiArrLabel_title[i].Text = GLMisc.GetAttributeTitle(grown[i]);
            uiArrLabel_from[i].Text = Total(before, grown[i]);
            uiArrLabel_to[i].Text = Total(after, grown[i]);
        }
        uiCtrl_skills.Object.Active = false;
        GLMisc.SetLocalY(uiTrans_line2, Math.Max(0, _MAX_ATTRIBUTE_CHANGE - grown.Length) * LineHeight + _LINE2_START_Y);

        var bounds = WidgetBounds.Of(uiTrans_body, uiTrans_body);
        uiSprite_bg.Height = bounds.Size.Y;
        GLMisc.SetLocalY(uiTrans_body, -bounds.Center.Y);
    }

    // Without the plus sign, which marks a gain.
    static string Total(CharacterAttribute of, int key) =>
        GLMisc.GetAttributeValueString(key, GLMisc.GetValue(of, (CharacterAttribKey)key)).TrimStart('+');

    static CharacterAttribute? At(GameData_Character row, int level)
    {
        if (GLMisc.GetCharacterLevelData(row.ID, level) is not { } growth) return null;
        CharacterAttribute own = new(), grown = new();
        own.Refresh(row);
        grown.Refresh(growth);
        return CharacterAttribute.Sum((CharacterAttribute[])[own, grown]);
    }

    sealed record LevelUpInfo(Character? Char, int PreLevel, int NowLevel);
}
