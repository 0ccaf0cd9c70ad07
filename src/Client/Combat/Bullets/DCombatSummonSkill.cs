namespace Kazro.Client.Combat;

/// <summary>
/// Calls a group of monsters to its markers. They fight on the summoner's side, with a share of its attack and HP.
/// </summary>
public sealed class DCombatSummonSkill : DCombatBulletSkill
{
    const float GroundWithin = 1;
    const int GroundTries = 3, PartsOfWhole = 10_000;

    public string groupName = "";
    public int count;
    [PointsAt(typeof(GameData_Character))] public List<int> monsters = [];
    /// <summary>Seconds until each appears.</summary>
    public List<float> delay = [];

    readonly List<Vector3> _validPoints = [];
    List<WorldMarker> _validMarkers = [];

    public override void Init()
    {
        base.Init();
        if (Attacker is not { } summoner) return;
        _validMarkers = GetValidMarker(_validPoints);
        var members = new List<GroupMember>();
        for (int i = 0; i < count && RandomValidMarker(out Vector3 pos, out Quaternion rot); i++)
        {
            members.Add(new()
            {
                CharacterID = monsters[i],
                Token = summoner.BindChar!.RemoteSerial,
                DelayTime = delay[i],
                MarkerPos = pos,
                MarkerRot = rot,
            });
        }
        if (members.Count == 0) return;
        int share = _bulletData?.summonAttribTransRatio ?? 0;
        var extra = new CharacterAttribute();
        extra.Set(CharacterAttribKey.Attack,
            (int)((long)share * GLMisc.GetValue(_instigator!.attributes, CharacterAttribKey.Attack) / PartsOfWhole));
        extra.Set(CharacterAttribKey.HP,
            (int)((long)share * GLMisc.GetValue(_instigator.attributes, CharacterAttribKey.HP) / PartsOfWhole));
        CharacterGroup.Create(groupName, summoner.Camp, members, CharacterTag.Zero.Add(TagEnum.Summon), extra);
    }

    /// <summary>The markers that have ground to stand on nearby, and that ground.</summary>
    public List<WorldMarker> GetValidMarker(List<Vector3> validPoints)
    {
        var markers = new List<WorldMarker>();
        validPoints.Clear();
        foreach (WorldMarker marker in Object.GetComponentsBelow<WorldMarker>(inactiveToo: true))
        {
            if (!GLMisc.CheckNavValidPoint(marker.CachedTrans.Position, GroundWithin, GroundTries, out Vector3 point)) continue;
            markers.Add(marker);
            validPoints.Add(point);
        }
        return markers;
    }

    /// <summary>Uses up one of them, by chance.</summary>
    public bool RandomValidMarker(out Vector3 pos, out Quaternion rot)
    {
        pos = Vector3.Zero;
        rot = Quaternion.Identity;
        if (_validMarkers.Count == 0) return false;
        int index = Singleton<DCombatManager>.Get().Random(_validMarkers.Count);
        pos = _validPoints[index];
        rot = _validMarkers[index].CachedTrans.Rotation;
        _validPoints.RemoveAt(index);
        _validMarkers.RemoveAt(index);
        return true;
    }
}
