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
// Not all of Kazro.Protocol: its Vector3 and the like would hide the engine's.
global using CHAT_TYPE = Kazro.Protocol.CHAT_TYPE;
global using Cmd = Kazro.Protocol.Cmd;
global using Code = Kazro.Protocol.Code;
global using ERRORCODE = Kazro.Protocol.ERRORCODE;
global using static Kazro.Client.Framework.SignalBus;
global using static Kazro.Protocol.Body.Types;
global using static Kazro.Client.Combat.DCombatDefine;

// Each subsystem's namespace exists from the start, so that every file sees all of them.
namespace Kazro.Client.Framework { }
namespace Kazro.Client.Net { }
namespace Kazro.Client.Data { }
namespace Kazro.Client.Players { }
namespace Kazro.Client.Ui { }
namespace Kazro.Client.Helpers { }
namespace Kazro.Client.App { }
namespace Kazro.Client.Combat { }
namespace Kazro.Client.Battle { }
namespace Kazro.Client.World { }
namespace Kazro.Client.Presentation { }
namespace Kazro.Client.Progress { }
namespace Kazro.Client.Story { }
