namespace Kazro.Client.Framework;

// Every change of a setting travels as one of these; the store listens too.

public delegate void Signal_Setting__AudioChannelVolChange(BankAudioMgr.Bus bus, float vol);
public delegate void Signal_Setting__BGMVolChange(float vol);
public delegate void Signal_Setting__CameraAutoAssist(bool value);
public delegate void Signal_Setting__CameraDistanceFactorChange(float value);
public delegate void Signal_Setting__CameraManualRotFactorChange(float value);
public delegate void Signal_Setting__GraphicLevelChange(GraphicProfile.Level level, bool eco);
public delegate void Signal_Setting__HighFrameRateChange(bool value);
public delegate void Signal_Setting__MainRTChange(RenderTexture rt);
public delegate void Signal_Setting__MainVolChange(float vol);
public delegate void Signal_Setting__MainVolMute(bool enable);
/// <summary>The device was turned, or the window resized.</summary>
public delegate void Signal_Setting__OrientationChange(DeviceOrientation orientation);
public delegate void Signal_Setting__PlayerControlKeyChange();
public delegate void Signal_Setting__PlayerControlTypeChange(int value);
public delegate void Signal_Setting__ShowPlayer(bool value);
public delegate void Signal_Setting__ShowSyntheticalValue(bool value);
