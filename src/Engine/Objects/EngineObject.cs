namespace Kazro.Engine;
public abstract class EngineObject { }
