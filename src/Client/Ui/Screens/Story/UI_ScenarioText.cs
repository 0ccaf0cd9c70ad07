namespace Kazro.Client.Ui;

/// <summary>What is said while the fight goes on: lines that come and go by the clock. It closes after the last.</summary>
public sealed class UI_ScenarioText : UIBase
{
    const float _TEXT_Y_NO_TILE = 0, _TEXT_Y_TILE = -232;
    /// <summary>
    /// What the line's height counts from. In a fight it stands under the hero's feet, or over the button of the base's weapon.
    /// </summary>
    const float _PLACE_Y = -242, _PLACE_Y_FEET = -290, _PLACE_Y_WEAPON = -208;

    public Label uiLabel_text;
    /// <summary>The bars of a film, below and above.</summary>
    public SceneObject uiObj_tile, uiObj_tileUp;
    public SceneObject uiObj_place;

    readonly List<string> _listTalkString = [];
    /// <summary>First and last second of each line, from when the screen opened.</summary>
    readonly List<Vector2> _listTalkTime = [];
    bool _contentSet;
    string _shown = "";

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ScenarioText__SetContent)cmd_setContent);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        _contentSet = false;
        _listTalkString.Clear();
        _listTalkTime.Clear();
        uiLabel_text.Text = _shown = "";
    }

    void cmd_setContent(List<string>? talk_string, List<Vector3>? talk_time, bool in_showTile)
    {
        _contentSet = true;
        if (talk_string is null || talk_time is null) return;
        _listTalkString.AddRange(talk_string.OfType<string>());
        _listTalkTime.AddRange(talk_time.Select(static time => new Vector2(time.X, time.Y)));
        GLMisc.SetLocalY(uiLabel_text.Transform, in_showTile ? _TEXT_Y_TILE : _TEXT_Y_NO_TILE);
        float inFight = UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GroupRisk_assist) ? _PLACE_Y_WEAPON : _PLACE_Y_FEET;
        GLMisc.SetLocalY(uiObj_place.Transform, in_showTile ? _PLACE_Y : inFight);
        uiObj_tile.Active = uiObj_tileUp.Active = in_showTile;
    }

    protected override void Update()
    {
        base.Update();
        if (!_contentSet) return;
        // Nor does a line stand over a result, also one that begins later.
        if (_listTalkString.Count == 0 || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_LevelResult))
        {
            _contentSet = false;
            UIMgr.CmdUI<UICmd_CloseUI>.Send(PrefabName);
        }
        string key = LineAt(Now - _timeBeginShow);
        if (key == _shown) return;
        _shown = key;
        uiLabel_text.Text = key.Length == 0 ? "" : KeyCap.NameKeys(Localization.Get(key)).Replace('^', '\n');
    }

    /// <summary>Forgets the lines that are over.</summary>
    string LineAt(float seconds)
    {
        for (int i = 0; i < _listTalkString.Count && _listTalkString.Count == _listTalkTime.Count; i++)
        {
            if (seconds >= _listTalkTime[i].X && seconds <= _listTalkTime[i].Y) return _listTalkString[i];
            if (seconds <= _listTalkTime[i].Y) continue;
            _listTalkString.RemoveAt(i);
            _listTalkTime.RemoveAt(i);
        }
        return "";
    }
}
