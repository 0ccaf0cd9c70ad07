namespace Kazro.Client.World;

// Which models mirrors and thrown shadows show.
public sealed partial class WorldSceneMgr
{
    /// <summary>Gives the living models to a mirror before it draws.</summary>
    sealed class MirrorCameraObserver : Component
    {
        readonly List<CommonModel> _models = [];
        readonly List<Renderer> _renderers = [];

        public void OnBeforeRender(MirrorCamera camera)
        {
            QueryRenderers(_models, _renderers);
            foreach (Renderer renderer in _renderers) camera.DrawRendererToCB(renderer);
        }
    }

    /// <summary>Takes the shadow camera to the player's character and gives it the living models.</summary>
    sealed class ShadowCameraObserver : Component
    {
        readonly List<CommonModel> _models = [];
        readonly List<Renderer> _renderers = [];

        public void OnBeforeRender(ShadowCamera camera)
        {
            if (Singleton<CharacterManager>.Get().Target.OrNull() is not { } target) return;
            camera.FollowPosition(target.Position);
            QueryRenderers(_models, _renderers);
            foreach (Renderer renderer in _renderers) camera.DrawRendererToCB(renderer);
        }
    }

    static void QueryRenderers(List<CommonModel> models, List<Renderer> renderers)
    {
        models.Clear();
        renderers.Clear();
        SceneSingleton<ModelMgr>.Get()?.QueryActiveModel(models);
        foreach (CommonModel model in models) model.QueryLowModelRenderer(renderers);
    }
}
