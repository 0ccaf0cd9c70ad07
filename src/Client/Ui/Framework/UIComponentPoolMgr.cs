using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>
/// Keeps the rows and small widgets that screens show in numbers. Those of the table are made in advance once the player
/// has signed in, a kind each frame; others come and go with their list.
/// </summary>
public sealed class UIComponentPoolMgr : Component
{
    const string _POOL_NAME = "UI_POOL";
    const string _FOLDER_COMPONENT = "Prefab/UI/";

    static readonly OrderedDictionary<string, ComponentPoolParameter> PrefabPoolParameters = new()
    {
        [Name_UIComponent.UIComponent_hPBar] = new(-1, 5),
        [Name_UIComponent.UIComponent_enemyPointer] = new(-1, 5),
        [Name_UIComponent.UIComponent_damageText] = new(-1, 20),
        [Name_UIComponent.UIComponent_item] = new(-1, 10),
        [Name_UIComponent.UIComponent_stepSlot] = new(-1, 8),
        [Name_UIComponent.UIComponent_emoji] = new(-1, 140),
        [Name_UIComponent.UIComponent_mail] = new(-1, 10),
        [Name_UIComponent.UIComponent_levelUp] = new(-1, 5),
        [Name_UIComponent.UIComponent_taskDelegate__waitPost] = new(-1, 6),
        [Name_UIComponent.UIComponent_taskDelegate__waitAccept] = new(-1, 6),
        [Name_UIComponent.UIComponent_taskDelegate__posted] = new(-1, 6),
        [Name_UIComponent.UIComponent_taskDelegate__accepted] = new(-1, 6),
        [Name_UIComponent.UIComponent_packageItem] = new(-1, 20),
        [Name_UIComponent.UIComponent_playerName] = new(-1, 1),
        [Name_UIComponent.UIComponent_portrait] = new(-1, 5),
        [Name_UIComponent.UIComponent_announce] = new(-1, 1),
        [Name_UIComponent.UIComponent_chat] = new(-1, 12),
    };

    readonly Dictionary<string, RowPool> _pools = [];
    Transform? _spawnPool;
    bool inited;

    /// <summary>What is parked hangs below this; none before the pools are built.</summary>
    public Transform? SpawnPool => _spawnPool.OrNull();

    /// <summary>Begins to build the pools; once is enough.</summary>
    public void Init() => BeginTask(BuildPools());

    IEnumerator BuildPools()
    {
        if (inited) yield break;
        inited = true;
        _spawnPool = new SceneObject(_POOL_NAME, Transform).Transform;
        foreach ((string name, ComponentPoolParameter parameter) in PrefabPoolParameters)
        {
            if (LoadLayout(name) is { } layout)
                _pools.TryAdd(name, new RowPool(layout, _spawnPool, parameter.PreloadNumbers, parameter.MaxNumbers));
            yield return null;
        }
    }

    static SceneObject? LoadLayout(string name) => Assets.Load<SceneObject>(_FOLDER_COMPONENT + name).OrNull();

    /// <summary>An object of that name under a parent, placed as its layout is.</summary>
    public SceneObject? Alloc(string in_name, Transform? in_parent)
    {
        if (in_parent == null) return null;
        SceneObject? row;
        if (_pools.TryGetValue(in_name, out RowPool? pool)) row = pool.Take(in_parent!);
        else if (LoadLayout(in_name) is { } layout) row = Objects.Copy(layout, in_parent);
        else row = null;
        if (row is null) Log.Missing("row", in_name);
        else row.Transform.LocalScale = Vector3.One;
        return row;
    }

    /// <summary>Takes an object back, or ends it when its kind isn't kept or was not yet when it was made.</summary>
    public void Free(SceneObject? returned, string in_name)
    {
        if (returned == null) return;
        if (!_pools.TryGetValue(in_name, out RowPool? pool) || !pool.HasGivenOut(returned!))
        {
            Objects.DestroyNow(returned);
            return;
        }
        Misc.SetLayer(returned!, Object.Layer);
        pool.Return(returned!);
    }
}
