using System.Numerics;

namespace Kazro.Engine;

/// <summary>Tells what happens on its object's hit box. Layouts bind methods: click="CB_enter" press="CB_hold" drag="CB_turn".</summary>
public class EventTrigger : Component
{
    /// <summary>Pressed and released without a drag between.</summary>
    public AuthoredEvent Click = new();
    /// <summary>True when it comes down, false when it is let go, wherever that is.</summary>
    public AuthoredEvent<bool> Press = new();
    /// <summary>Movement in interface units since the last call; the first comes when more than 5 units have gathered.</summary>
    public AuthoredEvent<Vector2> Drag = new();
    public AuthoredEvent DragStart = new();
    public AuthoredEvent DragEnd = new();
    /// <summary>Became (true) or is no longer what typing and keys go to.</summary>
    public AuthoredEvent<bool> Select = new();
    /// <summary>The mouse came over it or left it.</summary>
    public AuthoredEvent<bool> Hover = new();
}

/// <summary>Components on a touched object that implement these are told without a trigger or binding: most rows do.</summary>
public interface IPressHandler { void OnPress(bool pressed); }
public interface IClickHandler { void OnClick(); }
public interface IDragHandler { void OnDrag(Vector2 delta); }
public interface IDragStartHandler { void OnDragStart(); }
public interface IDragEndHandler { void OnDragEnd(); }
public interface ISelectHandler { void OnSelect(bool selected); }
public interface IHoverHandler { void OnHover(bool over); }
public interface IScrollHandler { void OnScroll(float notches); }
