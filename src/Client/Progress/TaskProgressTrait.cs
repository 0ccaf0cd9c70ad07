namespace Kazro.Client.Progress;

/// <summary>What makes two conditions the same: the kind, its parameter as written, and the sort of task.</summary>
public readonly record struct TaskProgressTrait(int x, string y, bool isBusiness);
