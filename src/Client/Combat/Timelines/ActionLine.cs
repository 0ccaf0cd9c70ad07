namespace Kazro.Client.Combat;

/// <summary>The keys of a timeline, and its length.</summary>
[Authored]
public sealed class ActionLine
{
    /// <summary>Those that are passed in one step fire in this order.</summary>
    public List<ActionKey>? ListKey = [];
    [Authored] int _lengthInFrame = ActionData.FRAME_PER_SEC;
    public bool IsFrameUnit = true;

    public int LengthInFrame { get => _lengthInFrame; set => _lengthInFrame = Math.Max(value, 1); }
    public int LengthInMilliSec => ActionData.Frame2MS(_lengthInFrame);

    public void CopyFrom(ActionLine? in_src)
    {
        if (in_src is null) return;
        ListKey = (in_src.ListKey ?? []).ConvertAll(static source =>
        {
            var key = new ActionKey();
            key.CopyFrom(source);
            return key;
        });
        IsFrameUnit = in_src.IsFrameUnit;
        LengthInFrame = in_src.LengthInFrame;
    }

    /// <summary>By time; keys of one moment keep their order.</summary>
    public void SortKeyList() => ListKey = ListKey?.OrderBy(static key => key.BeginInMilliSec).ToList();
}
