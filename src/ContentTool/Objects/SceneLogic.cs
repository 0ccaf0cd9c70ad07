using Kazro.Client.World;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>
/// Holds a scene's triggers and receivers against what they name: kinds, markers, groups, rows, trees and scripts. Tables ask for
/// a scene's markers and groups as "scene/name".
/// </summary>
sealed class SceneLogic(string scene, Notes notes)
{
    /// <summary>Kinds of names. A scene has a boss, and a character is one.</summary>
    public const string Marker = "marker", Group = "monster group", BossOf = "boss in the scene", Boss = "boss";

    readonly HashSet<string> _groups = [];

    public void Check(List<NodeModel> roots)
    {
        notes.Give("scene", scene);
        List<ObjectModel> all = [.. roots.SelectMany(ComponentsOf)];
        foreach (ObjectModel marker in all.Where(static one => one.Type.IsAssignableTo(typeof(WorldMarker))))
            notes.Give(Marker, $"{scene}/{marker.Node!.Name}");
        foreach (ObjectModel trigger in all.Where(static one => one.Type == typeof(WorldTrigger)))
            notes.Try(() => CheckTrigger(trigger));
        foreach (ObjectModel receiver in all.Where(static one => one.Type == typeof(WorldReceiver)))
            notes.Try(() => CheckReceiver(receiver));
        foreach (string group in _groups) notes.Give(Group, $"{scene}/{group}");
    }

    void CheckTrigger(ObjectModel trigger)
    {
        // In a template, the line that used it is the one to look at.
        Element at = Author(trigger.Node!);
        string kind = TextOf(trigger, nameof(WorldTrigger.triggerEvent));
        CheckKind<TriggerFunc>(kind, at);
        (int[] ints, string[] texts) = SlotsOf(trigger, nameof(WorldTrigger.param));
        switch (kind)
        {
            case "GenMonster":
                CheckMonsters(trigger, ints, texts, at);
                break;
            case "DramaSelector":
                foreach (string tree in texts.Where(static (text, slot) => slot != 1 && text.Length > 0))
                    notes.Want(TreeBuilder.Kind(tree), tree, at);
                break;
            case "Buff" or "BuffField": notes.Want(nameof(GameData_Buff), $"{Math.Abs(ints.FirstOrDefault())}", at); break;
            case "Warp": notes.Want(nameof(GameData_World), $"{ints.ElementAtOrDefault(1)}", at); break;
            case "CacheWorld": notes.Want(nameof(GameData_World), $"{ints.FirstOrDefault()}", at); break;
            case "EnterLevel": notes.Want(nameof(GameData_Level), $"{ints.ElementAtOrDefault(1)}", at); break;
            case "Script": notes.Want("asset", texts.FirstOrDefault(""), at); break;
        }
    }

    void CheckMonsters(ObjectModel trigger, int[] ints, string[] texts, Element at)
    {
        if (ints is not [> 0 and var count, ..] || ints.Length - count is not (1 or 2) || texts.Length != count + 1)
            throw at.Fault("a group of monsters needs its code, and as many characters and markers as its count says");
        _groups.Add(texts[0]);
        // The step of a boss: only one of that kind has a bar, and ends the level that is over with it.
        bool isBoss = false;
        for (NodeModel? above = trigger.Node; above is not null; above = above.Parent) isBoss |= above.Name == "Boss";
        if (isBoss) notes.Give(BossOf, scene);
        foreach (int id in ints[1..(count + 1)]) notes.Want(isBoss ? Boss : nameof(GameData_Character), $"{id}", at);
        foreach (string marker in texts[1..]) notes.Want(Marker, $"{scene}/{marker}", at);
    }

    void CheckReceiver(ObjectModel receiver)
    {
        Element at = Author(receiver.Node!);
        CheckKind<ResponseFunc>(TextOf(receiver, nameof(WorldReceiver.responseName)), at);
        // What no trigger of the scene makes, a story must summon.
        foreach (string group in SlotsOf(receiver, nameof(WorldReceiver.eventParam)).Texts.Take(1)
            .SelectMany(static list => list.Split(';')))
        {
            if (!_groups.Contains(group)) notes.Want(Group, group, at);
        }
    }

    static void CheckKind<T>(string kind, Element at)
    {
        if (typeof(T).Assembly.GetType(typeof(T).FullName + kind) is not { IsAbstract: false })
            throw at.Fault($"there is no {typeof(T).Name}{kind}");
    }

    /// <summary>A step is written where it is used; what lies below it stands in its template.</summary>
    static Element Author(NodeModel node)
    {
        for (NodeModel? around = node; around is not null; around = around.Parent)
            if (!around.Source.File.StartsWith("templates/level/steps/", StringComparison.Ordinal)) return around.Source;
        return node.Source;
    }

    static IEnumerable<ObjectModel> ComponentsOf(NodeModel node) =>
        node.Components.Concat(node.Children.SelectMany(ComponentsOf));

    static Value? ValueOf(ObjectModel owner, string field) => owner.Fields.GetValueOrDefault(owner.Find(field)!);

    static string TextOf(ObjectModel owner, string field) => (ValueOf(owner, field) as Value.Text)?.Content ?? "";

    static (int[] Ints, string[] Texts) SlotsOf(ObjectModel owner, string field)
    {
        if (ValueOf(owner, field) is not Value.Record { Content: var param }) return ([], []);
        List<Value> Slots(string name) => (ValueOf(param, name) as Value.Items)?.Content ?? [];
        return ([.. Slots(nameof(WorldTrigger.Param.intParams)).OfType<Value.Plain>()
            .Select(static slot => BitConverter.ToInt32(slot.Bytes))],
                [.. Slots(nameof(WorldTrigger.Param.stringParams)).OfType<Value.Text>().Select(static slot => slot.Content)]);
    }
}
