namespace Kazro.Client.Helpers;

// The pictures and frames that players show.
public static partial class GLMisc
{
    const int Head = 0, Frame = 1;
    const int DefaultFrame = 5001;
    const int MaleBuddy = 1, FemaleBuddy = 2;

    static readonly RowGroups<CSV_portrait> _dictPortrait = [];
    static readonly RowGroups<CSV_portrait> _dictFrame = [];

    /// <summary>Takes the stored portraits and frames, in their groups.</summary>
    public static void SetAllPortraitAndFrame()
    {
        _dictPortrait.Clear();
        _dictFrame.Clear();
        foreach (CSV_portrait row in Singleton<PlayerDataCacheManager>.Get().Load<CSV_portrait>())
            (row.type == Head ? _dictPortrait : _dictFrame).Append(row.sort, row);
    }

    public static RowGroups<CSV_portrait> GetAllPortrait()
    {
        if (_dictPortrait.Count == 0) SetAllPortraitAndFrame();
        return _dictPortrait;
    }

    public static RowGroups<CSV_portrait> GetAllPortraitFrame()
    {
        if (_dictPortrait.Count == 0) SetAllPortraitAndFrame();
        return _dictFrame;
    }

    /// <summary>A portrait, or else a frame, of those taken so far.</summary>
    public static CSV_portrait? GetPortraitOrFrameData(int in_id) =>
        _dictPortrait.Values.Concat(_dictFrame.Values).SelectMany(group => group).FirstOrDefault(row => row.id == in_id);

    public static bool CheckPortraitIsOwn(int in_portraitId) =>
        in_portraitId != 0
        && Singleton<PlayerManager>.Get().Master.PackageSubSystem.ListPlayerPortraitAndFrame.Exists(
            row => row.id == in_portraitId);

    /// <summary>The portrait that the player shows: the chosen one while he has it, else the one of his nature.</summary>
    public static CSV_portrait? GetMyPortrait()
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        return GetPortraitOrFrameData(master.Portrait_headId) is { type: Head } chosen && CheckPortraitIsOwn(chosen.id) ? chosen
            : GetAllPortrait().Values.SelectMany(group => group).FirstOrDefault(row => row.def == master.Disposition);
    }

    public static CSV_portrait? GetPlayerPortraitFrame() =>
        FrameOf(Singleton<PlayerManager>.Get().Master.Portrait_frameId) ?? FrameOf(DefaultFrame);

    /// <summary>The small picture of an enemy.</summary>
    public static AtlasSprite? GetPortraitSprite(string in_spriteName) =>
        LoadUITexture(in_spriteName, "EnemyPortrait").OrNull() is { } picture
            ? new AtlasSprite(in_spriteName, picture, new Rect(0, 0, picture.Width, picture.Height)) : null;

    static CSV_portrait? FrameOf(int id) => GetPortraitOrFrameData(id) is { type: Frame } frame ? frame : null;

    /// <summary>The picture of the main character, before the player has one.</summary>
    public static string GetMasterPortraitName(bool in_male) =>
        Row<GameData_Buddy>(in_male ? MaleBuddy : FemaleBuddy) is { } buddy
            ? Row<GameData_Character>(buddy.character[0])?.icon ?? ""
            : "";
}
