using System.Reflection;
using Kazro.Client.Ui;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Where a screen takes the controls from the character and has something to press, who plays with keys finds that framed.
/// </summary>
static class FirstChoices
{
    public static void Check(NodeModel screen)
    {
        if (screen.Components.Find(static one => one.Type.IsAssignableTo(typeof(UIBase))) is { } page && TakesControls(page)
            && Has<IClickHandler>(screen) && !Has<FirstChoice>(screen) && !GoesOn(page.Type))
        {
            throw page.Source.Fault($"{screen.Name} takes the controls: it needs a <FirstChoice/> for who plays with keys");
        }
    }

    static bool TakesControls(ObjectModel page) =>
        page.Fields.GetValueOrDefault(page.Find(nameof(UIBase.HideJoyStick))!) is Value.Plain { Bytes: [not 0] };

    static bool Has<T>(NodeModel node) =>
        node.Components.Exists(static one => one.Type.IsAssignableTo(typeof(T))) || node.Children.Exists(Has<T>);

    /// <summary>Its class says when any key leads on.</summary>
    static bool GoesOn(Type page) =>
        page.GetProperty("GoesOn", BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(UIBase);
}
