namespace Kazro.Client.Combat;

/// <summary>Plays timelines: fires their keys, and keeps the input windows that they open.</summary>
public class ActionManager
{
    readonly List<ActionData> _listActionData = [];
    readonly List<ActionEvent_inputRecorder_object> _listInputRecorderObjects = [];

    public void Init() => Signals.Subscribe<Signal_ActionEvent_recordInput>(OpenWindow);
    public void Term() => Signals.Unsubscribe<Signal_ActionEvent_recordInput>(OpenWindow);

    /// <summary>None when there is no such timeline.</summary>
    public ActionData? CreateActionData(string in_actionDataID) =>
        Assets.Load<ActionData>(ActionData.GetActionFilePath_resource(in_actionDataID)).OrNull()?.Clone();

    public void DestroyActionData(ActionData? in_actionData) => Objects.DestroyNow(in_actionData);

    public void AttachActionData(ActionData? in_actionData, uint in_remoteSerial)
    {
        if (in_actionData == null) return;
        in_actionData!.SetRemoteSerial(in_remoteSerial);
        _listActionData.Add(in_actionData);
    }

    public void DetachActionData(ActionData? in_actionData)
    {
        if (in_actionData == null) return;
        for (int i = _listInputRecorderObjects.Count - 1; i >= 0; i--)
            if (_listInputRecorderObjects[i].Mother == in_actionData) CloseWindow(_listInputRecorderObjects[i]);
        _listActionData.Remove(in_actionData!);
        in_actionData!.Turn++;
    }

    /// <summary>One step of one timeline; true when it has finished.</summary>
    public bool UpdateActionData(ActionData io_data, float in_deltaTime)
    {
        float from = io_data.PassSeconds * 1000;
        io_data.UpdateTime(in_deltaTime);
        if (io_data.ActionLine is not { ListKey: { Count: > 0 } keys } line) return true;
        float to = io_data.PassSeconds * 1000;
        int turn = io_data.Turn;
        foreach (ActionKey key in keys)
        {
            if (key.BeginInMilliSec < from || key.BeginInMilliSec >= to) continue;
            foreach (ActionEvent happening in key.ListEvent)
            {
                happening.Exec(io_data);
                // The event has had it given back: the rest would reach whatever the fighter does now.
                if (io_data.Turn != turn) return false;
            }
        }
        List<ActionEvent_inputRecorder_object> windows = io_data.InputRecorders;
        for (int i = 0; i < windows.Count; i++)
            if (windows[i].UpdateMe(in_deltaTime)) CloseWindow(windows[i--]);
        if (to <= line.LengthInMilliSec) return false;
        io_data.SetEnd(io_data);
        return true;
    }

    /// <summary>One step of all that run. In a battle the fighters' states step their own instead.</summary>
    public void Update(float deltaTime)
    {
        for (int i = _listActionData.Count - 1; i >= 0; i--)
        {
            ActionData data = _listActionData[i];
            if (!UpdateActionData(data, deltaTime)) continue;
            DetachActionData(data);
            DestroyActionData(data);
            Signals.Find<Signal_ActionEvent_eventFinish>()?.Invoke(data);
        }
    }

    /// <summary>A fighter has one window at most: the new one takes the place of the old.</summary>
    void OpenWindow(ActionData data, float seconds, Dictionary<int, int> translateMap)
    {
        for (int i = _listInputRecorderObjects.Count - 1; i >= 0; i--)
            if (_listInputRecorderObjects[i].MyRemoteSerial == data.MyRemoteSerial) CloseWindow(_listInputRecorderObjects[i]);
        var window = new ActionEvent_inputRecorder_object(data, seconds);
        _listInputRecorderObjects.Add(window);
        data.AddInputRecorder(window);
        Signals.Find<Signal_ActionEvent_recordInput_start>()?.Invoke(data.MyRemoteSerial, translateMap);
    }

    void CloseWindow(ActionEvent_inputRecorder_object window)
    {
        Signals.Find<Signal_ActionEvent_recordInput_over>()?.Invoke(window.MyRemoteSerial);
        window.EndMe();
        _listInputRecorderObjects.Remove(window);
        window.Mother.RemoveInputRecorder(window);
    }
}
