global using Kazro.Client.Helpers;
global using Kazro.Client.Net;
global using Kazro.Engine;
