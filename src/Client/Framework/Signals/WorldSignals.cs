namespace Kazro.Client.Framework;

// Scenes, worlds and the camera.

public delegate void Signal_SceneLoadBegin(string name, SceneMode mode);
public delegate void Signal_SceneLoadEnd(string name);
public delegate void Signal_SceneTaskLoadBegin(int id);
public delegate void Signal_SceneTaskLoadEnd(int id);
/// <summary>Holds a stacked load back (true), or lets it go on.</summary>
public delegate void Signal_SceneTaskSetFence(bool value);

public delegate void Signal_World__ArtSceneEnable(GameData_World world, string sceneName);
public delegate void Signal_World__LoadBegin(int id);
public delegate void Signal_World__LoadEnd(int id, WorldSceneInitParam? initParam);
public delegate void Signal_World__ModeChangeRequest(WorldMode mode, WorldChangeMode changeMode, bool immediate);
public delegate void Signal_World__ModeChangeResponse(WorldMode mode, WorldChangeMode changeMode);
public delegate void Signal_World__PlaySandEnter();
public delegate void Signal_World__PlaySandExit();
public delegate void Signal_World__TargetChange(Character? target);

public delegate void Signal_World__CameraCheckTarget(bool value);
public delegate void Signal_World__CameraLagChange(float lagChange, float lagChangeSmooth);
public delegate void Signal_World__CameraPosYChange(float z);
public delegate void Signal_World__CameraRotFactorChange(float factor0, float factor1);
public delegate void Signal_World__CameraRotXChange(float x);
public delegate void Signal_World__CameraSmoothPause(float time);
/// <summary>Hides the world's cameras as long as any instigator wants it; none overrules all.</summary>
public delegate void Signal_World__CameraToggle(bool value, object? instigator);
public delegate void Signal_World__CameraTransformChange();

public delegate void Signal_InterActiveObject__setName(SceneObject in_instanceObj, string in_name);
public delegate void Signal_InterActiveObject__setShow(SceneObject in_instanceObj, bool in_show, string in_name);

/// <summary>A behaviour tree has finished; carries its agent.</summary>
public delegate void Signal_BT__AgentEnd(Component in_agent);
