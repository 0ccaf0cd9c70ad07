namespace Kazro.Client.Ui;

/// <summary>On or off by click, alone or one of a group, with what shows in each state.</summary>
public sealed class UIToggleCustom : Component, IClickHandler
{
    static readonly List<UIToggleCustom> list = [];

    /// <summary>0 for none.</summary>
    public int group;
    /// <summary>Shown while on, and while off.</summary>
    public SceneObject?[] activate = [], deactivate = [];
    /// <summary>The second is an older name of the first.</summary>
    public bool startsActive, startsChecked;
    /// <summary>All of the group may be off.</summary>
    public bool optionCanBeNone;
    public AuthoredEvent<bool> onChange = new();
    /// <summary>May refuse a state.</summary>
    [NotAuthored] public Func<bool, bool>? validator;
    /// <summary>Told through its method of this name when nobody listens to <see cref="onChange"/>.</summary>
    [Optional] public SceneObject? eventReceiver;
    public string functionName = "OnActivate";

    bool mIsActive = true, mStarted;

    public bool value
    {
        get => mStarted ? mIsActive : startsActive;
        set
        {
            if (!mStarted) startsActive = value;
            else if (value || group == 0 || optionCanBeNone) Set(value, true);
        }
    }

    public bool isChecked { get => value; set => this.value = value; }
    public bool isColliderEnabled => GetComponent<HitBox>() is { IsOn: true };

    /// <summary>The one of a group that is on, or none.</summary>
    public static UIToggleCustom? GetActiveToggle(int group) => list.Find(toggle => toggle.group == group && toggle.mIsActive);

    protected override void OnEnabled() => list.Add(this);
    protected override void OnDisabled() => list.Remove(this);

    protected override void OnStarted()
    {
        startsActive |= startsChecked;
        mStarted = true;
        mIsActive = !startsActive;
        Set(startsActive, true);
    }

    public void OnClick() { if (IsRunning && isColliderEnabled) value = !value; }

    public void Set(bool state, bool notify)
    {
        if (validator?.Invoke(state) == false) return;
        if (!mStarted)
        {
            mIsActive = startsActive = state;
            return;
        }
        if (mIsActive == state) return;
        if (state && group != 0) TurnOthersOff();
        Show(activate, state);
        Show(deactivate, !state);
        mIsActive = state;
        if (notify) Tell(state);
    }

    void TurnOthersOff()
    {
        for (int i = 0; i < list.Count;)
        {
            int count = list.Count;
            if (list[i] != this && list[i].group == group) list[i].Set(false, true);
            i = list.Count == count ? i + 1 : 0;  // a handler has shown or hidden others
        }
    }

    static void Show(SceneObject?[] objects, bool shown)
    {
        foreach (SceneObject? one in objects)
            if (one != null) one!.Active = shown;
    }

    void Tell(bool state)
    {
        if (!onChange.IsEmpty) onChange.Invoke(state);
        else if (eventReceiver != null && functionName.Length > 0) eventReceiver!.SendMessage(functionName, state);
    }
}
