namespace Kazro.Client.World;

/// <summary>Every person of the city, in the order in which they came.</summary>
public sealed class CityNPCManager : IDisposable
{
    /// <summary>People are put back on the ground in turns, so many frames apart.</summary>
    public const int Groups = 5;

    readonly List<CityNPC> _npcPool = [];
    int _serialNum;

    public CityNPCManager()
    {
        Signals.Subscribe<Signal_CityNPC__Create>(Add);
        Signals.Subscribe<Signal_CityNPC__Destroy>(Remove);
    }

    public void Dispose()
    {
        Signals.Unsubscribe<Signal_CityNPC__Create>(Add);
        Signals.Unsubscribe<Signal_CityNPC__Destroy>(Remove);
    }

    /// <summary>The model of the nearest one that looks like that.</summary>
    public CommonModel? GetNearestNpcByModelID(int modelId, Vector3 center)
    {
        CityNPC? nearest = null;
        foreach (CityNPC npc in _npcPool)
            if (npc.ActiveModelData?.ID == modelId
                && (nearest is null || Exact.Distance(npc.Position, center) < Exact.Distance(nearest.Position, center)))
            {
                nearest = npc;
            }
        return nearest?.ActiveModel;
    }

    public CommonModel? GetNpcModelByModelID(int modelId) =>
        _npcPool.FindLast(npc => npc.ActiveModelData?.ID == modelId)?.ActiveModel;

    public void RemoveNpcByModelID(int modelId)
    {
        for (int i = _npcPool.Count - 1; i >= 0; i--)
        {
            if (_npcPool[i].ActiveModelData?.ID != modelId) continue;
            Objects.Destroy(_npcPool[i].Object);
            _npcPool.RemoveAt(i);
        }
    }

    /// <summary>Puts the people of one group on the ground.</summary>
    public void RectifyNpcHeight(int group)
    {
        foreach (CityNPC npc in _npcPool)
            if (npc.IsRunning && npc.Serial % Groups == group) GLMisc.RectifyHeight(npc.ActiveModel);
    }

    void Add(CityNPC npc)
    {
        npc.Serial = ++_serialNum;
        _npcPool.Add(npc);
    }

    void Remove(CityNPC npc) => _npcPool.Remove(npc);
}
