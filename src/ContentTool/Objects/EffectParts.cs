/*
 * Walks a tree of nodes and gives the outermost effect of each branch the parts it has to step,
 * taken from its own node and from those below. Effects further in are marked as nested and get no
 * lists. The lists come from the tree as it stands, so its components must be there before List
 * runs.
 */
using System.Reflection;
using Kazro.Client.Combat;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Tells each effect which moving parts it has, so that the game can step them with the effect's own time.</summary>
static class EffectParts
{
    static readonly (string Field, Type Part)[] Lists =
        [("_particles", typeof(EffectPart)), ("_animations", typeof(AnimationPlayer)), ("_animators", typeof(StatePlayer))];

    public static void List(NodeModel node, bool isInside = false)
    {
        if (node.Components.Find(static component => component.Type.IsAssignableTo(typeof(CommonEffect))) is { } effect)
        {
            effect.Fields[Field(effect, "_preprocessed")] = new Value.Plain([1]);
            if (isInside) effect.Fields[Field(effect, "_nested")] = new Value.Plain([1]);
            else
                foreach ((string field, Type part) in Lists)
                {
                    // Below doesn't stop at nested effects, so their parts land in these lists
                    // too.
                    effect.Fields[Field(effect,
                        field)] = new Value.Items([.. Below(node).Where(component => component.Type.IsAssignableTo(part))
                            .Select(static component => new Value.Component(component))]);
                }
            isInside = true;
        }
        foreach (NodeModel child in node.Children) List(child, isInside);
    }

    /// <summary>
    /// First throws if the effect's class has no authored field of that name.
    /// </summary>
    static FieldInfo Field(ObjectModel effect, string name) => AuthoredFields.Of(effect.Type).First(field => field.Name == name);

    static IEnumerable<ObjectModel> Below(NodeModel node) => node.Components.Concat(node.Children.SelectMany(Below));
}
