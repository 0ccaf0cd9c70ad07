namespace Kazro.Client.Ui;

// A blurred picture of the world behind the content.
public abstract partial class UIBase
{
    TextureWidget? _texBlurScreenShot;

    public void OpenBlur()
    {
        if (!EnableBGBlur || _texBlurScreenShot != null) return;
        int layer = Layers.Find(UIMgr.NAME_UI_LAYER_BACK);
        SceneObject panel = new("panelBlurScreenShot", uiObj_UIContent.Transform) { Layer = layer };
        panel.AddComponent<Panel>().Depth = 100;

        SceneObject picture = new("texBlurScreenShot", panel.Transform) { Layer = layer, Active = false };
        picture.Transform.Position = new Vector3(0, 0, picture.Transform.LocalPosition.Z);
        _texBlurScreenShot = picture.AddComponent<TextureWidget>();
        _texBlurScreenShot.Shader = Shader.Find("Sprite/Texture");
        BlurEffect blur = picture.AddComponent<BlurEffect>();
        blur.DownSample = BlurDownSample;
        blur.PrefabName = _prefabName;
        picture.Active = true;

        Signals.Find<Signal_UI__worldCovered>()?.Invoke();
    }

    public void CloseBlur()
    {
        if (_texBlurScreenShot != null) Objects.DestroyNow(_texBlurScreenShot.Transform.Parent!.Object);
        _texBlurScreenShot = null;
    }
}
