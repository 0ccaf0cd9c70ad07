namespace Kazro.Client.World;

/// <summary>Several links from one kind of event to answers. Triggers and groups are answered by links drawn by weight.</summary>
public sealed class RandomReceiver : ReceiverBase
{
    /// <summary>How many links there are; each of the arrays has an entry for each.</summary>
    public int triggerCount;
    public WorldTrigger.Param[] eventParam = [];
    public string[] responseName = [];
    public float[] responseRandomValue = [];
    public WorldTrigger.Param[] responseParam = [];
    /// <summary>Draws for each event; the same link may come twice.</summary>
    public int randomCount;
    /// <summary>Without it every link answers.</summary>
    public bool openRandom = true;

    readonly List<ReceiverFunc?> funcList = [];

    protected override void OnEnabled()
    {
        for (int i = 0; i < triggerCount; i++) funcList.Add(Take(eventParam[i], responseName[i], responseParam[i]));
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        funcList.ForEach(GiveBack);
        funcList.Clear();
    }

    // An answer may switch the receiver itself off: the list is looked at anew for each link.
    protected override void Update()
    {
        for (int i = 0; i < funcList.Count; i++) funcList[i]?.Update();
    }

    protected override void OnTrigger()
    {
        foreach (int i in Choose())
            if (responseParam[i].GetGameObject(0) is not null) funcList.ElementAtOrDefault(i)?.Response(null);
    }

    protected override void OnGroupEmpty(string code)
    {
        foreach (int i in Choose())
            if (eventParam[i].GetString(0).Contains(code)) funcList.ElementAtOrDefault(i)?.Response(code);
    }

    int[] Choose() =>
        openRandom ? WeightedPick.Draw(responseRandomValue[..triggerCount], randomCount) : [.. Enumerable.Range(0, triggerCount)];
}
