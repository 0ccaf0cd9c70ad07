namespace Kazro.Client.Progress;

public enum EnumTaleStatus { None, Processing, Completed }

public enum EnumTaleType { Type1 = 1, Type2, Type3, Type4, Type5, END }

/// <summary>The side stories, as far as the player's task steps tell.</summary>
public sealed class TaleManager : IDisposable
{
    /// <summary>The first row of each tale of a type.</summary>
    public List<GameData_TaleStory> GetTaleListByType(EnumTaleType in_type) => [];

    /// <param name="in_considerAsCompleteStepId">A step that counts as done already, -1 for none.</param>
    public EnumTaleStatus GetTaleStatus(int in_taleId, int in_considerAsCompleteStepId) => EnumTaleStatus.None;

    public void Dispose() { }
}
