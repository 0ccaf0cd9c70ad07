namespace Kazro.Client.Ui;

// What the codex's trees hand to it. Texts are keys.

/// <summary>A page of the catalogue: its tree, and the row of the features' table that opens it, if any.</summary>
public readonly record struct StructChildBtnData(string title, string drama, string cond);

/// <summary>A heading with lines "name#text|name#text".</summary>
public readonly record struct StructAttrDetail(string title, string desc, string arrDetail);

/// <summary>A heading with rows "icon#text#page#link|…".</summary>
public readonly record struct StructImproveData(string title, string itemBar);

/// <summary>A heading with the pictures of "id|id".</summary>
public readonly record struct StructAtlasData(string title, EnumCodexAtlasType type, string arrId);

public enum EnumCodexAtlasType { None, Enemy, Item }
