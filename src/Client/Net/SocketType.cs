namespace Kazro.Client.Net;

/// <summary>The persistent connections. The name of a command begins with that of its connection.</summary>
public enum SocketType { Gate, Battle, Max }
