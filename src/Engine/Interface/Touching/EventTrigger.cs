using System.Numerics;

namespace Kazro.Engine;

// Components on a touched object that implement these are told without a trigger or binding: most rows do.
public interface IPressHandler { void OnPress(bool pressed); }
public interface IClickHandler { void OnClick(); }
/// <summary>Chosen by a press that is let go again: keys and pads choose it too.</summary>
public interface ITapHandler : IPressHandler;
/// <summary>The same, and more comes of holding it.</summary>
public interface IHoldHandler : ITapHandler;
/// <summary>
/// Told the movement in interface units since the last call; the first call comes when more than 5 have gathered.
/// </summary>
public interface IDragHandler { void OnDrag(Vector2 delta); }
public interface IDragStartHandler { void OnDragStart(); }
public interface IDragEndHandler { void OnDragEnd(); }
public interface ISelectHandler { void OnSelect(bool selected); }
public interface IHoverHandler { void OnHover(bool over); }
/// <summary>The wheel was turned over the object, and no list took that.</summary>
public interface IScrollHandler { void OnScroll(float notches); }

/// <summary>Drags on it don't move the list around it.</summary>
interface IKeepsDrags { bool KeepsDrags { get; } }

/// <summary>
/// Tells what happens on its object's hit box. Layouts bind methods: click="CB_enter" press="CB_hold" drag="CB_turn".
/// </summary>
[Needs(typeof(HitBox))]
public class EventTrigger
    : Component, IPressHandler, IClickHandler, IDragHandler, IDragStartHandler, IDragEndHandler, ISelectHandler,
        IHoverHandler, IKeepsDrags
{
    /// <summary>Pressed and released without a drag between.</summary>
    public AuthoredEvent Click = new();
    /// <summary>True when it comes down, false when it is let go, wherever that is.</summary>
    public AuthoredEvent<bool> Press = new();
    public AuthoredEvent<Vector2> Drag = new();
    public AuthoredEvent DragStart = new();
    public AuthoredEvent DragEnd = new();
    /// <summary>Became (true) or is no longer what typing and keys go to.</summary>
    public AuthoredEvent<bool> Select = new();
    /// <summary>The mouse came over it or left it.</summary>
    public AuthoredEvent<bool> Hover = new();
    /// <summary>Drags on it don't move the list around it.</summary>
    public bool KeepsDrags;

    bool IKeepsDrags.KeepsDrags => KeepsDrags;

    public virtual void OnPress(bool pressed) => Press.Invoke(pressed);
    public virtual void OnClick() => Click.Invoke();
    public void OnDrag(Vector2 delta) => Drag.Invoke(delta);
    public void OnDragStart() => DragStart.Invoke();
    public void OnDragEnd() => DragEnd.Invoke();
    public virtual void OnSelect(bool selected) => Select.Invoke(selected);
    public virtual void OnHover(bool over) => Hover.Invoke(over);
}
