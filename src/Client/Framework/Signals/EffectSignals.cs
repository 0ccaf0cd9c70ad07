/*
 * Announces effects and models as they are created, enabled, disabled and destroyed, so that
 * listeners can follow them without being called directly by name. Each delegate type is a
 * separate signal: EffectCreate doesn't also reach subscribers of EffectCreateByEnable.
 */
namespace Kazro.Client.Framework;

// Effects and models, as they come and go.

public delegate void Signal_EffectCreate(CommonEffect effect);
/// <summary>
/// Both arguments are CommonEffect, so only their order tells the new effect from its parent.
/// </summary>
public delegate void Signal_EffectCreateByDisable(CommonEffect effect, CommonEffect parent);
public delegate void Signal_EffectCreateByEnable(CommonEffect effect, CommonEffect parent);
public delegate void Signal_EffectDestroy(CommonEffect effect);
public delegate void Signal_EffectDisable(CommonEffect effect);
public delegate void Signal_EffectEnable(CommonEffect effect);
public delegate void Signal_EffectAudioPlay(SceneObject go);
public delegate void Signal_EffectAudioStop(SceneObject go);
public delegate void Signal_EffectBlurEffect(EffectBlur effect, float intensity);
public delegate void Signal_EffectShakeEffect(EffectShake effect, Vector3 pos);

public delegate void Signal_ModelCreate(CommonModel model);
public delegate void Signal_ModelDestroy(CommonModel model);
public delegate void Signal_ModelDisable(CommonModel model);
public delegate void Signal_ModelEnable(CommonModel model);

/// <summary>
/// Each T makes its own signal, because the bus keys by closed type: a subscriber for one T hears
/// nothing of another. GenericPoolRemove has no T and reaches its subscribers whatever the type
/// was.
/// </summary>
public delegate void Signal_GenericPoolAdd<T>(string name, T obj);
public delegate void Signal_GenericPoolRemove(string name);
