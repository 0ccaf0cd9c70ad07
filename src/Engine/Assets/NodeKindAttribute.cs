namespace Kazro.Engine;

/// <summary>
/// Gives a component class an element of its own in layouts and scenes: <c>[NodeKind("Label")] class Label : Widget</c>
/// lets authors write <c>&lt;Label name="title" text="@UI_title" size="300,40"/&gt;</c>, which makes a new object "title"
/// with that component on it. Attributes fill the authored fields by name, whatever the case and without a leading
/// underscore: <c>text</c> sets <c>Text</c>, <c>_text</c> or the property of an <c>[Authored]</c> backing field. A class
/// without this attribute is written by its class name and then sits on the object of the element around it.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class NodeKindAttribute(string element) : Attribute
{
    public string Element => element;
}
