/*
 * Turns the authored element tree into one without templates, repeats or conditions. Expand
 * handles repeat, ExpandOne copies one element with its {places} filled, and Use merges a
 * template's element with the one that used it; these call each other down the tree. Source
 * elements are copied and not changed, so a template can be used many times. Results come lazily,
 * so templates must be added before the result is enumerated.
 */
using System.Text.RegularExpressions;

namespace Kazro.ContentTool;

/// <summary>
/// Templates of the interface kit: <c>&lt;Template name="ButtonMain" text=""&gt;</c> with one element inside.
/// <c>use="ButtonMain"</c> puts that element in place, with {text} replaced; other attributes go to the element itself,
/// children to where the template has a <c>Slot</c>, else behind its own.
/// </summary>
sealed partial class Templates
{
    /// <summary>
    /// Depth grows by one for each template used inside another, not for nested elements; 20 still
    /// passes, 21 is a fault.
    /// </summary>
    const int DeepestUse = 20;

    readonly Dictionary<string, Element> _known = [];

    /// <summary>
    /// A TreeCompiler takes this when it is built, so set it before compiling.
    /// </summary>
    public Palette Palette { get; set; } = new();

    public void Add(Element template)
    {
        string name = template["name"] ?? throw template.Fault("a template needs a name");
        if (template.Children.Count != 1) throw template.Fault($"template {name} must hold one element");
        if (!_known.TryAdd(name, template)) throw template.Fault($"template {name} is already in {_known[name].File}");
    }

    /// <summary>The element with templates, repetitions and conditions carried out, as zero or more elements.</summary>
    public IEnumerable<Element> Expand(Element element) => Expand(element, [], null, 0);

    IEnumerable<Element> Expand(Element source, Dictionary<string, string> values, Element? user, int depth)
    {
        if (depth > DeepestUse) throw source.Fault("templates use each other without end");
        if (source["repeat"] is not { } repeat) return ExpandOne(source, values, user, depth);
        if (!int.TryParse(Fill(repeat, values), out int count)) throw source.Fault($"repeat=\"{repeat}\" is no number");
        // With repeat="3", i is 0, 1 and 2; 0 yields nothing. Each copy has its own values, so an
        // inner repeat hides the outer i only within itself.
        return Enumerable.Range(0, count)
            .SelectMany(i => ExpandOne(source, new Dictionary<string, string>(values) { ["i"] = i.ToString() }, user, depth));
    }

    IEnumerable<Element> ExpandOne(Element source, Dictionary<string, string> values, Element? user, int depth)
    {
        var element = new Element(source.Name, source.File, source.Line) { User = user };
        foreach ((string name, string value) in source.Attributes)
            if (name != "repeat") element.Attributes[name] = Fill(value, values);
        // Tested after filling, so if="{icon}" drops the element when icon is empty. Any other
        // text, even "0", keeps it.
        if (element.Take("if") is { } condition && condition is "" or "false") yield break;
        if (element.Take("unless") is not (null or "" or "false")) yield break;
        foreach (Element child in source.Children) element.Children.AddRange(Expand(child, values, user, depth));

        if (element.Take("use") is not { } use) { yield return element; yield break; }
        if (!_known.TryGetValue(use, out Element? template)) throw element.Fault($"there is no template {use}");
        yield return Use(element, use, template, depth);
    }

    Element Use(Element user, string name, Element template, int depth)
    {
        var values = new Dictionary<string, string>();
        // Taking a parameter off the user keeps it from being copied to the result as an attribute
        // below.
        foreach ((string parameter, string value) in template.Attributes)
            if (parameter != "name") values[parameter] = user.Take(parameter) ?? value;
        Element made = Expand(template.Children[0], values, user.User ?? user, depth + 1).FirstOrDefault()
            ?? throw user.Fault($"template {name} leaves nothing");
        if (user.Name != "Node" && user.Name != made.Name)
            throw user.Fault($"template {name} makes a <{made.Name}>, not a <{user.Name}>");
        // The user's file and line make later faults point to the place of use. Its attributes are
        // written last and win over the template's.
        var result = new Element(made.Name, user.File, user.Line) { User = user.User };
        foreach ((string attribute, string value) in made.Attributes) result.Attributes[attribute] = value;
        foreach ((string attribute, string value) in user.Attributes) result.Attributes[attribute] = value;
        result.Children.AddRange(made.Children);
        if (user.Children.Count > 0 && !FillSlot(result, user.Children)) result.Children.AddRange(user.Children);
        return result;
    }

    static bool FillSlot(Element at, List<Element> children)
    {
        // A direct slot goes before deeper ones, and only one is filled: A, Slot, B with X and Y
        // becomes A, X, Y, B.
        int slot = at.Children.FindIndex(child => child.Name == "Slot");
        if (slot < 0) return at.Children.Any(child => FillSlot(child, children));
        at.Children.RemoveAt(slot);
        at.Children.InsertRange(slot, children);
        return true;
    }

    // {0} and unknown names stay: texts have places of their own.
    static string Fill(string text, Dictionary<string, string> values) =>
        values.Count == 0 || !text.Contains('{')
            ? text
            : Place().Replace(text, match => values.GetValueOrDefault(match.Groups[1].Value, match.Value));

    [GeneratedRegex(@"\{([A-Za-z_]\w*)\}")]
    private static partial Regex Place();
}
