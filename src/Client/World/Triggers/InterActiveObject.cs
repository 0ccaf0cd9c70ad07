namespace Kazro.Client.World;

/// <summary>
/// Something in a scene that the player can use by a key while he faces it from near by: a person to talk to, a board, a door.
/// One is offered at a time.
/// </summary>
public sealed class InterActiveObject : Component
{
    public enum enumInterActiveType { OpenUI, DramaSelector, Warp, EnterLevel }

    const double NameSeconds = 0.5;

    static readonly List<InterActiveObject> _listInterActiveObjects = [];

    /// <summary>Shown while the object is offered; its name hangs here.</summary>
    public SceneObject NotifyObj;
    /// <summary>Against others and the places that start stories.</summary>
    public int Priority;
    [Names("marker")] public string MarkerName = "";
    public enumInterActiveType Type;
    /// <summary>Acts as soon as it is offered and no story runs any more.</summary>
    public bool EnterActive;
    public string ActiveKey = nameof(ControlButton.A);
    /// <summary>The screen, the tree, the world or the level.</summary>
    public string Param1 = "";
    /// <summary>The screen's level; "1" to wait a while after the last story; the marker of the world.</summary>
    public string Param2 = "0";
    /// <summary>From where it can be used: how far, and within how many degrees. Below 0 from behind.</summary>
    public float FanRadius = 1, FanAngle = 60;
    /// <summary>Names by task parameters: "parameter=value=text". The first that holds counts.</summary>
    public string[] NameBtPair = [];
    /// <summary>Only then it has a name: "parameter=value".</summary>
    public string ShowNameBtParam = "";

    readonly Dictionary<string, string[]> _interactiveObjNameDict = [];
    bool _subscribe, _inited, _enable, _hasActed;
    double _lastCheckNameTime;
    string _lastName = "NA";

    /// <summary>Offers the one that the player faces from near by, and no other.</summary>
    public static InterActiveObject? UpdatePlayerNearInterActiveObject(Vector3 in_playerPos, Quaternion in_playerRotate)
    {
        if (!DramaAgent.NowUiManualShowStatus) return null;
        float reach = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_PLAYER_INTERACTIVE_RADIUS),
            angle = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_PLAYER_INTERACTIVE_ANGLE);
        InterActiveObject? chosen = null;
        float nearest = float.MaxValue;
        foreach (InterActiveObject one in _listInterActiveObjects)
        {
            Vector3 place = one.Transform.Position;
            float distance = Vector3.Distance(place, in_playerPos);
            if (distance >= nearest || !IsInFan(place, in_playerPos, in_playerRotate, reach, angle)
                || !IsInFan(in_playerPos, place, one.Transform.Rotation, one.FanRadius, one.FanAngle))
            {
                continue;
            }
            chosen = one;
            nearest = distance;
        }
        // What one does may take others away.
        foreach (InterActiveObject one in _listInterActiveObjects.ToArray()) one.EnableMe(one == chosen);
        return chosen;
    }

    static bool IsInFan(Vector3 point, Vector3 center, Quaternion looks, float radius, float angle)
    {
        Vector3 way = (point - center) with { Y = 0 };
        Vector3 axis = Vector3.Transform(angle < 0 ? -Vector3.UnitZ : Vector3.UnitZ, looks) with { Y = 0 };
        if (way.Length() >= radius) return false;
        if (way == Vector3.Zero || axis == Vector3.Zero) return true;
        return Vector3.Dot(Vector3.Normalize(way),
            Vector3.Normalize(axis)) >= MathF.Cos(float.DegreesToRadians(MathF.Min(MathF.Abs(angle), 360) / 2));
    }

    /// <summary>Of the one that is offered; -1 for none.</summary>
    public static int GetEnabledPriority() => _listInterActiveObjects.Find(static one => one._enable)?.Priority ?? -1;

    /// <summary>After all names were taken away.</summary>
    public static void ShowNameAgain()
    {
        if (_listInterActiveObjects.Find(static one => one._enable) is { } offered)
            Signals.Find<Signal_InterActiveObject__setShow>()?.Invoke(offered.NotifyObj, true, offered._lastName);
    }

    public bool IsEnable() => _enable;

    public void EnableMe(bool in_enable)
    {
        if (NotifyObj.Active != in_enable) NotifyObj.Active = in_enable;
        bool changed = in_enable != _enable;
        _enable = in_enable;
        if (changed) Signals.Find<Signal_InterActiveObject__setShow>()?.Invoke(NotifyObj, in_enable, _lastName);
        if (!EnterActive) Listen(in_enable);
        else _hasActed = in_enable && (_hasActed || Act());
    }

    void Listen(bool listen)
    {
        if (listen == _subscribe) return;
        _subscribe = listen;
        if (listen) Signals.Subscribe<Signal_Input__KeyRelease>(callback_keyRelease);
        else Signals.Unsubscribe<Signal_Input__KeyRelease>(callback_keyRelease);
    }

    void callback_keyRelease(int index, string key)
    {
        if (key == ActiveKey && WorldTargetInput.IsForWorld(index, key)) Act();
    }

    /// <summary>False when something else comes first.</summary>
    bool Act()
    {
        // A story trigger under the player takes the key, unless this one ranks higher.
        if (Param1.Length == 0 || WorldUse.TriggerPriority >= Priority) return false;
        switch (Type)
        {
            case enumInterActiveType.OpenUI:
                WorldUse.OpenScreen(Param1, Param2);
                break;
            case enumInterActiveType.DramaSelector when Param2.Length > 0:
                return WorldUse.StartStory(Param1, Param2 == "1");
            case enumInterActiveType.Warp when Param2.Length > 0:
                SceneSingleton<WorldSceneMgr>.Get()?.LoadWorld(GLMisc.ToInt(Param1), Param2);
                break;
            case enumInterActiveType.EnterLevel:
                WorldUse.OfferLevel(GLMisc.ToInt(Param1));
                break;
        }
        return true;
    }

    protected override void OnEnabled() => _listInterActiveObjects.Add(this);

    protected override void OnDisabled()
    {
        _listInterActiveObjects.Remove(this);
        Listen(false);
        // Offered anew, its label comes back. One that acts by itself doesn't act again for having been hidden.
        if (!EnterActive) _enable = false;
        Signals.Find<Signal_InterActiveObject__setShow>()?.Invoke(NotifyObj, false, "");
    }

    protected override void Update()
    {
        if (!_inited)
        {
            _inited = true;
            if (MarkerName.Length > 0)
                SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMarkerArray.OrNull()?[MarkerName]?.Locate(Transform);
        }
        if (Clock.RealTime - _lastCheckNameTime > NameSeconds)
        {
            _lastCheckNameTime = Clock.RealTime;
            CheckName();
        }
        if (NotifyObj.Active) SceneSingleton<InterActiveObjectNameMgr>.Get()?.UpdatePosition(NotifyObj);
    }

    void CheckName()
    {
        string name = "";
        if (CityNPC.IsBtParamSuccess(ShowNameBtParam))
        {
            foreach (string entry in NameBtPair)
            {
                if (!_interactiveObjNameDict.TryGetValue(entry, out string[]? parts))
                    _interactiveObjNameDict[entry] = parts = entry.Split('=');
                if (parts.Length != 3 || Singleton<TaskManager>.Get().Param_get(parts[0]) != GLMisc.ToInt(parts[1])) continue;
                name = Localization.Get(parts[2]);
                break;
            }
        }
        if (name != _lastName) Signals.Find<Signal_InterActiveObject__setName>()?.Invoke(NotifyObj, name);
        _lastName = name;
    }
}
