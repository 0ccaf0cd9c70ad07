namespace Kazro.Client.Ui;

/// <summary>Chooses the skins of buddies and characters.</summary>
public class UI_ChangeAvatar : Component
{
    static readonly List<int> _listSkinPool = [];

    public static bool IsSkinUnlocked(int in_id) => _listSkinPool.Contains(in_id);

    /// <summary>A skin that the player owns from now on.</summary>
    public static void AddSkin(int id)
    {
        if (!_listSkinPool.Contains(id)) _listSkinPool.Add(id);
    }

    /// <summary>Takes the skins owned.</summary>
    public static void ProtoParse_skinPool(int[]? ids)
    {
        _listSkinPool.Clear();
        _listSkinPool.AddRange(ids ?? []);
        UIMgr.GetUI<UI_ChangeAvatar>(Name_UI.UI_ChangeAvatar).OrNull()?.BackRefreshUI();
    }

    public void BackRefreshUI() { }
}
