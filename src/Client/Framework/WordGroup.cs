namespace Kazro.Client.Framework;

/// <summary>The rests of all forbidden words that begin with one character; an empty rest forbids the character itself.</summary>
public sealed class WordGroup
{
    readonly List<string> _groupList = [];

    public int Count => _groupList.Count;

    public string this[int index] => _groupList[index];

    public void Add(string? word)
    {
        if (word is not null) _groupList.Add(word);
    }
}
