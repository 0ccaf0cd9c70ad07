// The program sees the same namespaces as the game itself.
global using System.Collections;
global using Kazro.Engine;
global using Kazro.Tables;
global using System.Numerics;
global using Kazro.Client.Framework;
global using Kazro.Client.Net;
global using Kazro.Client.Data;
global using Kazro.Client.Players;
global using Kazro.Client.Ui;
global using Kazro.Client.Helpers;
global using Kazro.Client.App;
global using Kazro.Client.Combat;
global using Kazro.Client.Battle;
global using Kazro.Client.World;
global using Kazro.Client.Presentation;
global using Kazro.Client.Progress;
global using Kazro.Client.Story;
global using static Kazro.Client.Framework.SignalBus;
