global using Kazro.Client.Helpers;
global using Kazro.Client.Net;
global using Kazro.Engine;
// Not all of Kazro.Protocol: its Vector3 and the like would hide the engine's.
global using Cmd = Kazro.Protocol.Cmd;
global using ERRORCODE = Kazro.Protocol.ERRORCODE;
global using static Kazro.Protocol.Body.Types;
