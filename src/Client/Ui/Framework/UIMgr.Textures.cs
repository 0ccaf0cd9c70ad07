using System.Runtime.CompilerServices;

namespace Kazro.Client.Ui;

// Pictures downloaded for screens. Several screens may show the same one; it goes with the last of them.
public sealed partial class UIMgr
{
    readonly Dictionary<string, List<Texture>> _dictUiWebTexture = [];
    /// <summary>What each widget asked for last: pictures may come in another order.</summary>
    readonly ConditionalWeakTable<TextureWidget, string> _wanted = [];

    /// <summary>
    /// Downloads a picture of the content service into a widget; without <paramref name="b_isOverride"/> only into an empty one.
    /// </summary>
    public static void LoadUITexture(string in_uiname, string absPath, TextureWidget uiTex, bool b_isOverride)
    {
        if (Me is not { } me || string.IsNullOrEmpty(absPath)) return;
        me._wanted.AddOrUpdate(uiTex, absPath);
        string address = $"{SceneSingleton<KZMain>.Get()!.Env.cdnDomain}/image/{absPath}.a.png";
        Singleton<AssetsManager>.Get().LoadTextureFromWebOrCache(address, texture =>
        {
            if (texture == null || me == null) return;
            if (me.getUI(in_uiname) is null)
            {
                me.Drop(texture);  // the screen closed before the picture came
                return;
            }
            if (!me._dictUiWebTexture.TryGetValue(in_uiname, out List<Texture>? pictures))
                me._dictUiWebTexture[in_uiname] = pictures = [];
            if (!pictures.Contains(texture)) pictures.Add(texture);
            if (uiTex == null || !me._wanted.TryGetValue(uiTex, out string? last) || last != absPath) return;
            if (b_isOverride || uiTex.Texture == null) uiTex.Texture = texture;
        });
    }

    void ForgetTextures(string name)
    {
        if (!_dictUiWebTexture.Remove(name, out List<Texture>? pictures)) return;
        foreach (Texture texture in pictures) Drop(texture);
    }

    void Drop(Texture texture)
    {
        foreach (List<Texture> pictures in _dictUiWebTexture.Values)
            if (pictures.Contains(texture)) return;
        Singleton<AssetsManager>.Get().RemoveCacheTexture(texture.Name);
        Objects.DestroyNow(texture);
    }
}
