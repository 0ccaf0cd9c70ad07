namespace Kazro.Client.Combat;

/// <summary>Monsters that appear and are counted together.</summary>
public sealed class CharacterGroup : IDisposable
{
    readonly string _code;
    readonly Camp _camp;
    readonly CharacterTag _extraTag;
    readonly List<GroupMember> _willSpawn = [], _spawned = [];

    CharacterGroup(string code, Camp camp, CharacterTag extraTag) =>
        (_code, _camp, _extraTag) = (code, camp, CharacterTag.Zero.Add(extraTag));

    public string Code => _code;
    public List<GroupMember> WillSpawn => _willSpawn;

    /// <summary>Makes a group and announces it; the battle lets its members appear.</summary>
    public static CharacterGroup Create(string code, Camp camp, IEnumerable<GroupMember> mps,
        CharacterTag ct, CharacterAttribute? ca)
    {
        CharacterGroup group = new(code, camp, ct);
        group._willSpawn.AddRange(mps);
        foreach (GroupMember member in group._willSpawn) member.ExtraAttributes = ca;
        Signals.Find<Signal_Character__GroupCreate>()?.Invoke(code, group);
        return group;
    }

    public void Tick(float deltaTime)
    {
        // Whoever hears of a new character may add members; those wait for the next tick.
        for (int i = 0, left = _willSpawn.Count; left > 0 && i < _willSpawn.Count; left--)
        {
            GroupMember member = _willSpawn[i];
            member.DelayTime -= deltaTime;
            if (member.DelayTime > 0)
            {
                i++;
                continue;
            }
            member.Spawn(_camp, _extraTag);
            member.MemberChar?.GroupCode = _code;
            _willSpawn.Remove(member);
            _spawned.Add(member);
            if (_spawned.Count == 1) Signals.Find<Signal_Character__GroupFirstSpawned>()?.Invoke(_code);
        }
    }

    /// <summary>Takes over all members of another group of the same code.</summary>
    public void Merge(CharacterGroup group)
    {
        if (group == this || group._code != _code) return;
        _willSpawn.AddRange(group._willSpawn);
        _spawned.AddRange(group._spawned);
        group.Dispose();
    }

    public bool IsSpawnedOut() => _willSpawn.Count == 0;

    /// <summary>It holds for all that have appeared; those that have left are passed as none.</summary>
    public bool CheckSpawned(Func<Character?, bool> predicate)
    {
        foreach (GroupMember member in _spawned)
            if (!predicate(member.MemberChar)) return false;
        return true;
    }

    public bool IsEmpty() => IsSpawnedOut() && CheckSpawned(static character => character == null);

    /// <summary>The same, of those that one fighter has summoned.</summary>
    public bool IsEmpty(uint token)
    {
        foreach (GroupMember member in _willSpawn)
            if (member.Token == token) return false;
        foreach (GroupMember member in _spawned)
            if (member.Token == token && member.MemberChar != null) return false;
        return true;
    }

    public void RemoveCharacter(Character character)
    {
        foreach (GroupMember member in _spawned)
        {
            if (!ReferenceEquals(member.MemberChar, character)) continue;
            member.MemberChar = null;
            break;
        }
        if (IsEmpty()) Signals.Find<Signal_Character__GroupEmpty>()?.Invoke(_code);
    }

    public void Dispose()
    {
        _willSpawn.Clear();
        _spawned.Clear();
    }
}
