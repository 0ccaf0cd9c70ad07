namespace Kazro.Client.Ui;

/// <summary>
/// The map of chapters: a dungeon's levels as places along a way. Choosing one turns the screen into its entrance.
/// </summary>
public sealed partial class UI_Chapter : UIBase
{
    public const int MAX_LEVEL_CHALLENGE = 3;
    /// <summary>The places of a dungeon's map.</summary>
    public const int NODE_COUNT = 5;
    const int MAX_STAR_BASIS = 3;
    const int SelectionPanel = 0, EntrancePanel = 1;
    const string CHAPTER_DIFF_BG = "Chapter_diffBg", PictureFolder = "ChallengeLevelEntrance";
    static readonly Color _colorBgNormal = new(3 / 255f, 174 / 255f, 217 / 255f),
        _colorBgHard = new(241 / 255f, 137 / 255f, 26 / 255f), _colorBgNightmare = new(173 / 255f, 0, 90 / 255f);

    public SceneObject uiObj_selection, uiObj_entrance;
    public UICtrl_ChapterList uiCtrl_chapterList;
    public SceneObject[] uiArrObj_diffSelected = [], uiArrObj_diffUnselected = [];
    public TextureWidget uiTexture_bg1, uiTexture_bg2;
    public Sprite[] uiArrSprite_bgLine = [];
    public Transform uiTrans_map, uiTrans_lines;
    /// <summary>Templates.</summary>
    public LevelNode uiScript_node, uiScript_bossNode;
    public Sprite uiSprite_line;
    /// <summary>Where the way turns before the last level.</summary>
    public Sprite uiSprite_corner;
    public Label uiLabel_stars;
    /// <summary>Says that the dungeon lacks this difficulty.</summary>
    public SceneObject uiObj_noLevels;

    readonly List<LevelNode> _levelNodeList = [];
    readonly List<Sprite> _levelLineList = [];
    List<int> _nowLevelList = [];
    EnumLevelDiff _nowDiff = EnumLevelDiff.Normal, _preDiff;
    EnumLevelType _type = EnumLevelType.Challenge;
    int _nowDungeonId = 1, _nowLevelSlotIdx, _nowPanel;
    DungeonSlot? _nowDungeonSlot;

    /// <summary>1 while a level's entrance is shown.</summary>
    public int NowPanel => _nowPanel;

    static LevelDataManager Records => Singleton<LevelDataManager>.Get();
    GameData_Level? LevelAt(int slot) => slot >= 0 && slot < _nowLevelList.Count ? LevelRows.Find(_nowLevelList[slot]) : null;
    Color DiffColor =>
        _nowDiff switch { EnumLevelDiff.Nightmare => _colorBgNightmare, EnumLevelDiff.Hard => _colorBgHard, _ => _colorBgNormal };

    public override void Init()
    {
        base.Init();
        InitEntrance();
        for (int i = _levelNodeList.Count; i < NODE_COUNT; i++)
        {
            LevelNode template = i < NODE_COUNT - 1 ? uiScript_node : uiScript_bossNode;
            _levelNodeList.Add(Objects.Copy(template, uiTrans_map));
            _levelNodeList[i].Object.Name = $"{template.Object.Name}_{i + 1}";
            _levelLineList.Add(Objects.Copy(uiSprite_line, uiTrans_lines));
        }
    }

    public override void Term()
    {
        base.Term();
        saveLevelChoose();
    }

    public void Refresh()
    {
        SetPanel(_nowPanel);
        RefreshSelection();
    }

    public override void BackExtCallBack() => ClearLevelData();
    public void ClearLevelData() => Records.Clear();
    public void CB_close() => closeMe();
    public void CB_switchDiff_normal(int in_defaultLevelId) => switchDiff(EnumLevelDiff.Normal, in_defaultLevelId);
    public void CB_switchDiff_hard(int in_defaultLevelId) => switchDiff(EnumLevelDiff.Hard, in_defaultLevelId);
    public void CB_switchDiff_nightmare(int in_defaultLevelId) => switchDiff(EnumLevelDiff.Nightmare, in_defaultLevelId);
    public void CallBack_backToSelection() => _nowDungeonSlot.OrNull()?.SetChoosed(true);

    public void CallBack_dungeonClicked(DungeonSlot in_clicked, GameData_Level? in_data)
    {
        if (in_data is null) return;
        _nowDungeonSlot = in_clicked;
        _nowDungeonId = in_data.dungeonId;
        _type = in_data.Kind;
        while (_nowDiff > EnumLevelDiff.None && !isMeetStarCondition(_nowDiff, out _)) _nowDiff--;
        _nowPanel = SelectionPanel;
        Refresh();
        foreach (UIComponent_chapterSlot chapter in uiCtrl_chapterList.Rows) chapter.MarkSeen(_nowDungeonId);
    }

    public void CallBack_levelSlotClick(int in_slotIdx)
    {
        if ((in_slotIdx == _nowLevelSlotIdx && _nowPanel == EntrancePanel) || LevelAt(in_slotIdx) is not { } level) return;
        if (IsWayOpen(level, in_slotIdx)) ShowEntrance(in_slotIdx);
    }

    public void CallBack_switchLevel(bool in_toRight)
    {
        if (_nowLevelList.Count == 0) return;
        int target = Math.Clamp(_nowLevelSlotIdx + (in_toRight ? 1 : -1), 0, _nowLevelList.Count - 1);
        if (target != _nowLevelSlotIdx) CallBack_levelSlotClick(target);
    }

    /// <summary>Shows a level on the map, or its entrance; without such a level, the difficulty.</summary>
    public void CallBack_gotoLevel(EnumLevelDiff in_diff, int in_levelId, bool b_openEntrance)
    {
        if (LevelRows.Find(in_levelId) is not { } level)
        {
            switchDiff(in_diff, -1);
            return;
        }
        uiCtrl_chapterList.CallBack_chooseChapter(level.chapterId, level.dungeonId);
        if (!HasStarsFor(in_diff)) return;
        _nowDiff = in_diff;
        uiCtrl_chapterList.CallBack_chooseChapter(level.chapterId, level.dungeonId);
        int slot = Math.Max(0, _nowLevelList.IndexOf(in_levelId));
        if (!IsWayOpen(level, slot)) return;
        _nowLevelSlotIdx = slot;
        // Where all is won, keys begin with that level.
        for (int i = 0; i < _levelNodeList.Count; i++) _levelNodeList[i].uiObj_newest.Active = i == slot;
        if (b_openEntrance) ShowEntrance(slot);
        else SetPanel(SelectionPanel);
    }

    internal override bool TakesBackKey()
    {
        if (base.TakesBackKey()) return true;
        if (_nowPanel != EntrancePanel) return false;
        CallBack_backToSelection();
        return true;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Chapter__setContent)Refresh);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        ReadMultipliers();
        List<List<GameData_Level>> chapters = GLMisc.GetLevelDataByChapterId();
        uiCtrl_chapterList.RefreshData(chapters);
        if (chapters is not [[_, ..], ..]) return;
        if (Singleton<PlayerDataCacheManager>.Get().Load<PLCL>() is not [{ levelId: > 0 } saved, ..])
            uiCtrl_chapterList.CallBack_chooseChapter(chapters[^1][0].chapterId, -1);
        else if (LevelRows.Find(saved.levelId) is { } level)
        {
            uiCtrl_chapterList.CallBack_chooseChapter(level.chapterId, level.dungeonId);
            switchDiff((EnumLevelDiff)level.difficulty, level.ID);
        }
    }

    static string getDiffModeDesc(EnumLevelDiff diff) => diff switch
    {
        EnumLevelDiff.Hard => $"[EC5901]{Localization.Get("Code_UI_DungeonEntrance_pageType2__hard2")}[-]",
        EnumLevelDiff.Nightmare => $"[FE0000]{Localization.Get("Code_UI_DungeonEntrance_pageType2__nightmare2")}[-]",
        _ => $"[4B95CA]{Localization.Get("Code_UI_DungeonEntrance_pageType2__normal2")}[-]",
    };

    /// <summary>Smallest id first.</summary>
    List<int> LevelsOf(EnumLevelDiff diff) =>
        [.. LevelDataManager.GetLevelsOfDungeon(_nowDungeonId, (int)_type, (int)diff).Order()];

    static int StarsOf(List<int> levels) => levels.Sum(static id => Records.GetLevelChallengeStar(id).Count);

    /// <summary>A difficulty opens with stars of the one below it.</summary>
    bool isMeetStarCondition(EnumLevelDiff diff, out int required)
    {
        required = LevelsOf(diff) is [var first, ..] ? LevelRows.Find(first)?.requireStar ?? 0 : 0;
        return StarsOf(LevelsOf(diff - 1)) >= required;
    }

    /// <summary>If not, the player is told how many he needs.</summary>
    bool HasStarsFor(EnumLevelDiff diff)
    {
        if (isMeetStarCondition(diff, out int required)) return true;
        UI_FloatText.Tell(Name_FloatText.CommonUse,
            LevelLooks.Text("UI_Chapter_v2__starCondition", getDiffModeDesc(diff - 1), $"[EAC076]{required}[-]"));
        return false;
    }

    /// <summary>If not, the player is told which level comes first.</summary>
    bool IsWayOpen(GameData_Level level, int slot)
    {
        if (level.IsReached || LevelRows.Find(level.preLevel) is not { } before) return true;
        string where;
        if (slot > 0) where = $"[{getDiffModeDesc(_nowDiff)}] ";
        else if (_nowDiff > EnumLevelDiff.Normal) where = $"[{getDiffModeDesc(_nowDiff - 1)}] ";
        else where = "";
        UI_FloatText.Tell(Name_FloatText.LevelPre, where + before.FullName);
        return false;
    }

    // The slot is chosen in the list that was shown so far.
    void switchDiff(EnumLevelDiff diff, int defaultLevelId)
    {
        if (diff is < EnumLevelDiff.Normal or > EnumLevelDiff.Nightmare || !HasStarsFor(diff)) return;
        _nowDiff = diff;
        if (defaultLevelId is 0 or -1)
        {
            IEnumerable<int> unplayed = _nowLevelList.Where(static id => LevelRows.Find(id)?.IsReached == true)
                .TakeWhile(static id => !Records.IsLevelPassed(id));
            defaultLevelId = defaultLevelId == 0 ? unplayed.LastOrDefault() : unplayed.FirstOrDefault();
        }
        if (_nowLevelList.IndexOf(defaultLevelId) is >= 0 and var slot) _nowLevelSlotIdx = slot;
        RefreshSelection();
    }

    void SetPanel(int panel)
    {
        _nowPanel = panel;
        uiObj_selection.Active = panel == SelectionPanel;
        uiObj_entrance.Active = panel == EntrancePanel;
    }

    void RefreshSelection()
    {
        _nowDungeonId = Math.Max(1, _nowDungeonId);
        if (_nowDiff is < EnumLevelDiff.Normal or > EnumLevelDiff.Nightmare) _nowDiff = EnumLevelDiff.Normal;
        LevelLooks.ShowOne(uiArrObj_diffSelected, (int)_nowDiff);
        for (int i = 0; i < uiArrObj_diffUnselected.Length; i++)
            uiArrObj_diffUnselected[i].Active = !uiArrObj_diffSelected[i].Active;
        setPanelBg();
        _nowLevelList = LevelsOf(_nowDiff);
        if (_nowLevelSlotIdx >= _nowLevelList.Count) _nowLevelSlotIdx = 0;
        setDungeonData();
        uiLabel_stars.Text = $"{StarsOf(_nowLevelList)}/{MAX_STAR_BASIS * _nowLevelList.Count}";
        uiObj_noLevels.Active = _nowLevelList.Count == 0;
    }

    void setPanelBg()
    {
        if (_nowDiff == _preDiff) return;
        _preDiff = _nowDiff;
        uiTexture_bg1.Texture = GLMisc.LoadUITexture($"{CHAPTER_DIFF_BG}{(int)_nowDiff}_1", PictureFolder);
        uiTexture_bg2.Texture = GLMisc.LoadUITexture($"{CHAPTER_DIFF_BG}{(int)_nowDiff}_2", PictureFolder);
        foreach (Sprite line in uiArrSprite_bgLine) line.Color = DiffColor;
    }

    void setDungeonData()
    {
        bool hasStars = isMeetStarCondition(_nowDiff, out _);
        List<Vector2> points = [];
        uiSprite_corner.Object.Active = false;
        for (int i = 0; i < NODE_COUNT; i++)
        {
            LevelNode node = _levelNodeList[i];
            node.Object.Active = i < _nowLevelList.Count;
            if (LevelAt(i) is not { } level) continue;
            Vector2 point = default;
            if (level.iconPosition.Split(' ') is [var across, var up, ..] && short.TryParse(across, out short x)
                && short.TryParse(up, out short y))
            {
                node.Transform.LocalPosition = new Vector3(point = new Vector2(x, y), 0);
            }
            if (i == _nowLevelList.Count - 1 && points.Count > 0)
            {
                points.Add(points[^1] with { X = point.X });
                uiSprite_corner.Transform.LocalPosition = new Vector3(points[^1], 0);
                uiSprite_corner.Object.Active = true;
            }
            points.Add(point);
            node.Init(level.ID, i);
            node.SetLockState(hasStars && level.IsReached, isNewest: LevelAt(i + 1) is not { IsReached: true });
        }
        uiSprite_corner.Color = DiffColor;
        for (int i = 0; i < NODE_COUNT; i++)
        {
            _levelLineList[i].Object.Active = i < points.Count - 1;
            if (i < points.Count - 1) drawLine(_levelLineList[i], points[i], points[i + 1]);
        }
    }

    void drawLine(Sprite line, Vector2 start, Vector2 end)
    {
        Vector2 middle = (start + end) / 2, way = start - end;
        GLMisc.SetLocalXY(line.Transform, middle.X, middle.Y);
        line.Width = (int)way.Length();
        line.Color = DiffColor;
        line.Transform.LocalEulerAngles = line.Transform.LocalEulerAngles with
        {
            Z = way == Vector2.Zero
            ? 0
            : float.RadiansToDegrees(MathF.Atan(way.Y / way.X))
        };
    }

    void saveLevelChoose()
    {
        if (_nowLevelSlotIdx < _nowLevelList.Count)
            Singleton<PlayerDataCacheManager>.Get().Save(new PLCL { levelId = _nowLevelList[_nowLevelSlotIdx] });
    }
}
