namespace Kazro.Client.World;

/// <summary>A volume that knows which characters are in it.</summary>
public abstract class TriggerVolume : Component
{
    /// <summary>Seconds between a contact and what comes of it.</summary>
    public float delayTrigger;
    /// <summary>Only characters with one of these tags count.</summary>
    public CharacterTag triggerTag = new();
    public bool destroyAfterEntered;

    protected readonly List<Character> _incomers = [];
    protected Collider? _col;

    public abstract void CharacterEnter(Character? incomer, Collider? other);
    public abstract void CharacterExit(Character incomer, Collider? other);
    /// <summary>Something that is no character has come in.</summary>
    public virtual void ColliderEnter(Collider other) { }
    public virtual void ColliderExit(Collider other) { }

    protected override void OnCreated()
    {
        if ((_col = GetComponent<Collider>()) is null) return;
        _col.IsTrigger = true;
        _col.Entered += OnContact;
        _col.Left += OnContactEnd;
    }

    protected override void OnDisabled()
    {
        for (int i = _incomers.Count - 1; i >= 0; i--)
            if (i < _incomers.Count && _incomers[i] != null) CharacterExit(_incomers[i], null);
        _incomers.Clear();
    }

    /// <summary>Counts somebody as inside, unless what his entry did has switched the volume off.</summary>
    protected void List(Character? incomer)
    {
        _incomers.RemoveAll(static gone => gone == null);
        if (IsRunning && incomer is not null) _incomers.Add(incomer);
    }

    void OnContact(Collider own, Collider other)
    {
        Character? character = CharacterOf(other);
        if (character is not null && (_incomers.Contains(character) || !character.Trait.Check(triggerTag))) return;
        if (delayTrigger > 0) EnterLater(character, other);
        else Enter(character, other);
    }

    void EnterLater(Character? character, Collider other) => GameTimer.Create(delayTrigger, null, () =>
    {
        // The world may be gone by now.
        if (this != null && other != null && (character is null || character != null)) Enter(character, other!);
    });

    void Enter(Character? character, Collider other)
    {
        if (character is null) ColliderEnter(other);
        else CharacterEnter(character, other);
    }

    void OnContactEnd(Collider own, Collider other)
    {
        if (CharacterOf(other) is not { } character) ColliderExit(other);
        else if (_incomers.Contains(character)) CharacterExit(character, other);
    }

    static Character? CharacterOf(Collider other) => other is CapsuleController ? null : other.GetComponentAbove<Character>();
}
