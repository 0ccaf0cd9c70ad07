namespace Kazro.Client.Framework;

// Pads, keys and sticks. The index is that of the input device's player.

public delegate void Signal_Input__Enable(bool formalEnable, bool actualEnable);
public delegate void Signal_Input__InterruptLStickMove();
public delegate void Signal_Input__KeyPress(int index, string key);
public delegate void Signal_Input__KeyRTEnable(bool enable);
public delegate void Signal_Input__KeyRelease(int index, string key);
public delegate void Signal_Input__LStickMove(int index, ControlAxisDegree circle, Vector2 dir);
public delegate void Signal_Input__RStickMove(int index, Vector2 dir);
/// <summary>Asks for the stick's current state once more.</summary>
public delegate void Signal_Input__RefreshAxis();
public delegate void Signal_Input__TargetBindEnable(int index, bool enable);
public delegate void Signal_Input__TargetChange(int index, Character? target);
public delegate void Signal_Input__VirtualControlEnable(bool enable);
