using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>How the player steers.</summary>
public sealed class UI_SettingPageCtrl : Component, ISettingSave
{
    public SceneObject uiBtn_CameraAssist;
    /// <summary>One for each scheme of the battle buttons.</summary>
    public SceneObject[] uiArrObj_Modes = [];
    public SceneObject uiObj_saveBtns;

    bool _lastisAssist;
    int _lastMode;

    static GameSettingManager Store => Singleton<GameSettingManager>.Get();

    protected override void OnCreated()
    {
        uiBtn_CameraAssist.GetComponent<EventTrigger>()!.Click.Add(toggleAssist);
        for (int i = 0; i < uiArrObj_Modes.Length; i++)
        {
            int mode = i;
            uiArrObj_Modes[i].GetComponent<EventTrigger>()!.Click.Add(() => selectMode(mode));
        }
    }

    // Back from the editor of the buttons, which changes and saves the type too.
    protected override void OnEnabled() => RefreshData();

    public void RefreshData()
    {
        TakeLast();
        ShowLooks();
    }

    void TakeLast()
    {
        _lastisAssist = Store.CameraAutoAssist;
        _lastMode = Store.PlayerControlType;
    }

    void ShowLooks()
    {
        uiBtn_CameraAssist.GetComponent<KZButton_v2>()!.SetButtonEnable(!Store.CameraAutoAssist, false);
        for (int i = 0; i < uiArrObj_Modes.Length; i++)
        {
            uiArrObj_Modes[i].Transform.Find("checked")!.Object.Active = i == Store.PlayerControlType;
            uiArrObj_Modes[i].Transform.Find("unchecked")!.Object.Active = i != Store.PlayerControlType;
            ShowPlaces(uiArrObj_Modes[i].Transform.Find("Picture")!, i);
        }
        uiObj_saveBtns.Active = NeedSave();
    }

    /// <summary>Draws a type's buttons small; each is a child named after its number.</summary>
    static void ShowPlaces(Transform picture, int type)
    {
        List<CSV_keyPos> places = GLMisc.GetAllKeyPosData();
        Vector2 size = picture.Object.GetComponent<Widget>()!.Size;
        foreach (Transform key in picture.Find("Keys")!.Children)
        {
            int id = int.Parse(key.Object.Name, CultureInfo.InvariantCulture);
            CSV_keyPos? place = places.Find(row => row.id == id && row.mode == type)
                ?? places.Find(row => row.id == id && row.mode == GLMisc.DefaultMode);
            if (GLMisc.FromCentre(place) is { } part) key.LocalPosition = new Vector3(size * part, 0);
        }
    }

    void toggleAssist()
    {
        Signals.Find<Signal_Setting__CameraAutoAssist>()?.Invoke(!Store.CameraAutoAssist);
        ShowLooks();
    }

    void selectMode(int mode)
    {
        Signals.Find<Signal_Setting__PlayerControlTypeChange>()?.Invoke(mode);
        ShowLooks();
    }

    /// <summary>Opens the editor of the battle buttons.</summary>
    public void CB_OperationSetting() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character_skill_mapKey);

    public bool NeedSave() => (Store.CameraAutoAssist, Store.PlayerControlType) != (_lastisAssist, _lastMode);

    public void CB_cancel()
    {
        Signals.Find<Signal_Setting__CameraAutoAssist>()?.Invoke(_lastisAssist);
        Signals.Find<Signal_Setting__PlayerControlTypeChange>()?.Invoke(_lastMode);
        ShowLooks();
    }

    public void CB_save()
    {
        TakeLast();
        uiObj_saveBtns.Active = false;
        Store.Save();
    }
}
