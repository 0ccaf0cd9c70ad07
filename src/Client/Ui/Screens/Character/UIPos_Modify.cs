namespace Kazro.Client.Ui;

/// <summary>
/// The places of the battle buttons while the player changes them: working copies for each control type, which the shared
/// list takes over when he saves.
/// </summary>
public sealed class UIPos_Modify : Component
{
    readonly List<UIPos_DragListener> _posDragListenerList = [];
    readonly List<CSV_keyPos> _initPosData = [], _modifyPosData = [];
    readonly bool[] _keyModified = new bool[3];
    List<CSV_keyPos> _keyPosData = [];
    ControlButton _currentDragControlType = ControlButton.A;

    static int Mode => Singleton<GameSettingManager>.Get().PlayerControlType;

    protected override void OnStarted()
    {
        foreach (Transform child in Transform.Children)
            if (child.Object.Active && child.Object.GetComponent<UIPos_DragListener>() is { } key) _posDragListenerList.Add(key);
        OnModeChange();
    }

    /// <summary>Shows the places of the control type that is now set.</summary>
    public void OnModeChange()
    {
        setSelectModePosData();
        PlaceKeys();
    }

    void PlaceKeys()
    {
        foreach (UIPos_DragListener key in _posDragListenerList) key.SetInitKeyData(_modifyPosData);
        CheckKeyIntersect();
    }

    void setSelectModePosData()
    {
        List<CSV_keyPos> all = GLMisc.GetAllKeyPosData();
        if (_initPosData.Count == 0)
        {
            _initPosData.AddRange(all.Where(static row => row.mode == GLMisc.DefaultMode));
            foreach (UIPos_DragListener key in _posDragListenerList)
                if (Default((int)key.controlType) is null && GLMisc.GetInitKeyMapData((int)key.controlType) is { } built)
                    _initPosData.Add(built);
        }
        _keyPosData = all.FindAll(static row => row.mode == Mode);
        UIMgr.CmdUI<UICmd_UI_Character_skill_mapKey__CanResetKey>.Send(_keyPosData.Count > 0);
        foreach (UIPos_DragListener key in _posDragListenerList)
        {
            int id = (int)key.controlType;
            if (_keyPosData.Exists(row => row.id == id) || Default(id) is not { } usual) continue;
            CSV_keyPos own = Copy(usual, Mode);
            _keyPosData.Add(own);
            all.Add(own);
        }
        foreach (CSV_keyPos row in _keyPosData)
            if (getModifiedPosData(row.id) is null) _modifyPosData.Add(Copy(row, row.mode));
    }

    static CSV_keyPos Copy(CSV_keyPos row, int mode) =>
        new() { id = row.id, mode = mode, percent = row.percent, scale = row.scale };

    CSV_keyPos? Default(int id) => _initPosData.Find(row => row.id == id);
    CSV_keyPos? getModifiedPosData(int id) => _modifyPosData.Find(row => row.id == id && row.mode == Mode);
    public CSV_keyPos? getCurrentPosData() => getModifiedPosData((int)_currentDragControlType);

    public void SetCurrentDragItem(ControlButton id) => _currentDragControlType = id;
    public bool IsItemSelected(ControlButton id) => _currentDragControlType == id;
    public bool IsKeyModified() => Mode < _keyModified.Length && _keyModified[Mode];

    public void OnChangeScale(float scale)
    {
        if (getCurrentPosData() is not { } row
            || _posDragListenerList.Find(key => IsItemSelected(key.controlType)) is not { } key)
        {
            return;
        }
        row.scale = scale;
        key.UpdateItemScale(scale);
        ModifyPosDataWhenDragEnd(key.controlType, key.GetKeyPosPercent(), scale);
        CheckKeyIntersect();
    }

    public void ModifyPosDataWhenDragEnd(ControlButton id, string percent, float scale)
    {
        if (getModifiedPosData((int)id) is { } row)
        {
            row.percent = percent;
            row.scale = scale;
        }
        else _modifyPosData.Add(new CSV_keyPos { id = (int)id, mode = Mode, percent = percent, scale = scale });
        TellModified();
    }

    void TellModified()
    {
        _keyModified[Mode] = true;
        UIMgr.CmdUI<UICmd_UI_Character_skill_mapKey__ModifyPos>.Send();
    }

    public void ResetAllKeyPos()
    {
        foreach (CSV_keyPos row in _modifyPosData)
            if (row.mode == Mode && Default(row.id) is { } usual)
            {
                row.percent = usual.percent;
                row.scale = usual.scale;
            }
        PlaceKeys();
        TellModified();
    }

    /// <summary>The rows are those that battles read: they see the new places at once.</summary>
    public void saveAllKeyPos()
    {
        _keyModified[Mode] = false;
        foreach (CSV_keyPos row in _keyPosData)
            if (getModifiedPosData(row.id) is { } changed)
            {
                row.percent = changed.percent;
                row.scale = changed.scale;
            }
    }

    /// <summary>Marks what overlaps; such places can't be saved.</summary>
    public void CheckKeyIntersect()
    {
        bool any = false;
        foreach (UIPos_DragListener key in _posDragListenerList)
        {
            bool meets = _posDragListenerList.Exists(other => other != key && key.Meets(other));
            key.ShowIntersect(meets);
            any |= meets;
        }
        UIMgr.CmdUI<UICmd_UI_Character_skill_mapKey__UpdateAllKeyIntersect>.Send(!any);
    }
}
