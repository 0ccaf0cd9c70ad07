namespace Kazro.Client.Ui;

/// <summary>
/// Where screens get their pictures from: one member for each atlas. The two that nearly every screen uses stay loaded.
/// </summary>
public sealed class UIAtlasMgr : Component
{
    const string Folder = "UI/atlas/";

    public static readonly string AtlasCommon = "AtlasCommon";
    public static readonly string AtlasItem = "AtlasItem";
    public static readonly string AtlasPortraitPlayer = "AtlasPortraitPlayer";
    public static readonly string AtlasSkill = "AtlasSkill";
    public static readonly string AtlasTale = "AtlasTale";
    public static readonly string AtlasUI_Character = "AtlasUI_Character";
    public static readonly string AtlasUI_Team = "AtlasUI_Team";
    public static readonly string AtlasUI_Clearance = "AtlasUI_Clearance";
    public static readonly string AtlasUI_Chapter = "AtlasUI_Chapter";
    public static readonly string AtlasUI_Shop = "AtlasUI_Shop";
    public static readonly string AtlasUI_Guild = "AtlasUI_Guild";
    public static readonly string AtlasUI_GVETeam = "AtlasUI_GVETeam";
    public static readonly string AtlasUI_Rank = "UI_Rank";
    public static readonly string AtlasBuff = "AtlasBuff";

    static readonly Dictionary<string, Atlas> _dictConstantAtlas = [];

    /// <summary>Square portraits of buddies, each a file of its own.</summary>
    public static readonly FakeAtlas Portrait = new("UI/texture/PortraitIcon/");
    /// <summary>Round portraits.</summary>
    public static readonly FakeAtlas Portrait_y = Portrait;
    public static readonly WrapperAtlas PortraitPlayer = new(AtlasPortraitPlayer);
    public static readonly WrapperAtlas Skill = new(AtlasSkill);
    public static readonly WrapperAtlas Tale = new(AtlasTale);
    public static readonly WrapperAtlas UI_Character = new(AtlasUI_Character);
    public static readonly WrapperAtlas UI_Team = new(AtlasUI_Team);
    public static readonly WrapperAtlas UI_Clearance = new(AtlasUI_Clearance);
    public static readonly WrapperAtlas UI_Chapter = new(AtlasUI_Chapter);
    public static readonly WrapperAtlas UI_Shop = new(AtlasUI_Shop);
    public static readonly WrapperAtlas UI_Guild = new(AtlasUI_Guild);
    public static readonly WrapperAtlas UI_GVETeam = new(AtlasUI_GVETeam);
    public static readonly WrapperAtlas UI_Rank = new(AtlasUI_Rank);
    public static readonly WrapperAtlas Buff = new(AtlasBuff);

    public static Atlas? Common => LoadAtlas(AtlasCommon);
    /// <summary>The pictures of items.</summary>
    public static Atlas? Item => LoadAtlas(AtlasItem);

    public static Atlas? LoadAtlas(string name)
    {
        if (_dictConstantAtlas.TryGetValue(name, out Atlas? kept) && kept != null) return kept;
        if (Assets.Load<Atlas>(Folder + name).OrNull() is not { } atlas) return null;
        atlas.Texture.Name = name;  // by this, rows know what code has put on them
        if (name == AtlasCommon || name == AtlasItem) _dictConstantAtlas[name] = atlas;
        return atlas;
    }

    protected override void OnCreated()
    {
        Atlas.Request = LoadAtlas;
        LoadAtlas(AtlasCommon);
    }

    protected override void OnDestroyed()
    {
        Atlas.Request = null;
        _dictConstantAtlas.Clear();
    }
}
