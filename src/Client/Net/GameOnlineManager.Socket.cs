using System.Buffers.Binary;
using System.Collections;
using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Client.Net;

public sealed partial class GameOnlineManager
{
    /// <summary>
    /// The gate or the battle connection: signs in when connected, cuts the stream into messages, pings, and connects anew
    /// when it is lost.
    /// </summary>
    public sealed class Socket : SocketInstance
    {
        // A message: 'P', number of bytes after the sixth, 0, command id, body. A ping: 'T' and five zeros.
        const int HEADER_LENGTH = 6;
        const int MSGID_LENGTH = 4;
        const int MaxBody = NetworkDefine.MAXCLIENTMSGBYTES - HEADER_LENGTH - MSGID_LENGTH;
        const byte Message = (byte)'P';
        const byte Ping = (byte)'T';

        const float PingInterval = 30;
        const double LongestSilence = 60;
        const float LossDelay = 2;

        readonly SocketType _type;
        readonly SocketMsgTable _messages;
        readonly byte[] _receiverBuffer = new byte[NetworkDefine.MAXSERVERMSGBYTES];
        int _receivedBytes;
        int _streams;
        TaskHandle? _pingTask;
        TaskHandle? _retryTask;
        Action<NetworkConnectResult>? _resultAction;
        double _lastReceivePingTime;
        bool _loginRefused, _loginOwed;

        internal Socket(SocketType type, SocketMsgTable messages)
        {
            _type = type;
            _messages = messages;
            OnNetworkFail += Callback_NetworkFail;
            OnBufferReceived += Callback_BufferReceived;
            _messages.Subscribe<SC_LOGIN>(Cmd.ScLogin, Network_Login);
        }

        /// <summary>The server owes it the acceptance of a connection, the way into a battle, or the echo of a ping.</summary>
        internal bool Awaits => Connecting || Connected && _loginOwed && _type == SocketType.Battle
            || Connected && _pingTask is { IsDone: false } && Clock.RealTime - _lastReceivePingTime > PingInterval + 1;

        protected override int ReceiveRoom => _receiverBuffer.Length - _receivedBytes;

        /// <summary>
        /// Connects, giving up any other attempt; whoever waited for that one hears of this one instead.
        /// </summary>
        public void Connect(string domain, int port, Action<NetworkConnectResult>? resultAction)
        {
            GameMain.StopTask(_retryTask);
            if (Connecting) ResetConnector();
            _resultAction += resultAction;
            AsyncConnect(result =>
            {
                if (result == NetworkConnectResult.Failed) _retryTask = GameMain.RunTask(RetryConnect(3600, 1, domain, port));
                else Finish(result);
            }, domain, port);
        }

        public void SendMsg(Cmd cmd, IMessage body, bool withFlush)
        {
            int size = body.CalculateSize();
            if (size > MaxBody) throw new ArgumentException($"{CmdTable.NameOf((int)cmd)} has {size} bytes, {MaxBody} fit");
            SendMsg(buffer =>
            {
                buffer.Length = HEADER_LENGTH + MSGID_LENGTH + size;
                buffer.Desc = CmdTable.NameOf((int)cmd);
                buffer.Buffer[0] = Message;
                BinaryPrimitives.WriteInt32BigEndian(buffer.Buffer.AsSpan(1), buffer.Length - HEADER_LENGTH);
                buffer.Buffer[5] = 0;
                BinaryPrimitives.WriteInt32BigEndian(buffer.Buffer.AsSpan(HEADER_LENGTH), (int)cmd);
                body.WriteTo(buffer.Buffer.AsSpan(HEADER_LENGTH + MSGID_LENGTH, size));
            }, withFlush);
        }

        public override void Update()
        {
            base.Update();
            if (Connected && _pingTask is { IsDone: false } && Clock.RealTime - _lastReceivePingTime > LongestSilence)
                Disconnect();
        }

        /// <summary>Closes the connection; it counts as lost from the next frame on.</summary>
        public void Disconnect()
        {
            Disconnect(null);
            StopPing();
        }

        public override void Dispose()
        {
            if (Disposed) return;
            base.Dispose();
            StopPing();
            GameMain.StopTask(_retryTask);
            _messages.Unsubscribe<SC_LOGIN>(Cmd.ScLogin, Network_Login);
        }

        protected override void ResetReceiver()
        {
            _receivedBytes = 0;
            _streams++;
        }

        void Finish(NetworkConnectResult result)
        {
            if (result == NetworkConnectResult.Succeed || (result == NetworkConnectResult.AlreadyConnect && _loginRefused))
                Login();
            Action<NetworkConnectResult>? resultAction = _resultAction;
            _resultAction = null;
            resultAction?.Invoke(result == NetworkConnectResult.Failed ? result : NetworkConnectResult.Succeed);
        }

        IEnumerator RetryConnect(int tried, float interval, string domain, int port)
        {
            for (; tried > 0; tried--)
            {
                yield return Wait.RealSeconds(interval);
                NetworkConnectResult? result = null;
                AsyncConnect(r => result = r, domain, port);
                while (result is null) yield return null;
                if (result == NetworkConnectResult.Failed) continue;
                Finish(result.Value);
                yield break;
            }
            Finish(NetworkConnectResult.Failed);
        }

        void Callback_NetworkFail()
        {
            if (Connecting) return;
            Debug.LogErrorFormat("Socket [{0}] connect failed: {1}:{2}", _type, Domain, Port);
            StopPing();
            GameMain.StopTask(_retryTask);
            _retryTask = GameMain.RunTask(RetryConnect(17280, 5, Domain, Port));
            // In the city a player must not walk on alone: any request tells whether the whole server is out of reach.
            if (_type == SocketType.Gate && GLMisc.InCity()) LoginProcess.CheckServer(LossDelay);
        }

        void Login()
        {
            _loginRefused = false;
            _loginOwed = true;
            MasterPlayer master = Singleton<PlayerManager>.Get().Master;
            CS_LOGIN login = new()
            {
                UserId = master.UserID,
                SessionId = master.SessionID,
                Token = master.NetToken,
                LineNo = master.LineNumber,
                AntiAddi = Singleton<SDKManager>.Get().AntiAddi,
            };
            SendMsg(Cmd.CsLogin, login, true);
            StartPing();
        }

        void Network_Login(SC_LOGIN body)
        {
            _loginRefused = body.Ret != (int)ERRORCODE.Success;
            _loginOwed = false;
            switch ((ERRORCODE)body.Ret)
            {
                case ERRORCODE.Success or ERRORCODE.GateLineRedireect or ERRORCODE.GateLineForbidChange:
                    break;
                case ERRORCODE.GateLineFull or ERRORCODE.GateLineNoneLines:
                    LoginProcess.CreateGateConnect(1);
                    break;
                case ERRORCODE.LoginReturnTitle:
                    ApiServerErrorHandler.AskToRestart("FloatText__bundleUpdate");
                    break;
                case ERRORCODE.SceneRequestLoginError:
                    if (_type != SocketType.Battle) break;
                    UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get("Code_worldBoss_socketError") + "_1");
                    break;
                default:
                    Disconnect();
                    break;
            }
        }

        void StartPing()
        {
            _lastReceivePingTime = Clock.RealTime;
            if (_pingTask is not { IsDone: false }) _pingTask = GameMain.RunTask(SendPings());
        }

        void StopPing()
        {
            GameMain.StopTask(_pingTask);
            _pingTask = null;
        }

        IEnumerator SendPings()
        {
            while (true)
            {
                yield return Wait.RealSeconds(PingInterval);
                if (!Connected) continue;
                SendMsg(static buffer =>
                {
                    buffer.Length = HEADER_LENGTH;
                    buffer.Desc = "PING";
                    buffer.Buffer.AsSpan(0, HEADER_LENGTH).Clear();
                    buffer.Buffer[0] = Ping;
                }, false);
            }
        }

        internal void Callback_BufferReceived(byte[] buffer, int length)
        {
            buffer.AsSpan(0, length).CopyTo(_receiverBuffer.AsSpan(_receivedBytes));
            _receivedBytes += length;
            CutMessages();
        }

        void CutMessages()
        {
            int offset = 0, stream = _streams;
            while (_receivedBytes - offset >= HEADER_LENGTH)
            {
                if (_receiverBuffer[offset] == Ping)
                {
                    offset += HEADER_LENGTH;
                    _lastReceivePingTime = Clock.RealTime;
                    continue;
                }
                uint length = BinaryPrimitives.ReadUInt32BigEndian(_receiverBuffer.AsSpan(offset + 1));
                if (_receiverBuffer[offset] != Message || length < MSGID_LENGTH
                    || length > _receiverBuffer.Length - HEADER_LENGTH)
                {
                    Debug.LogErrorFormat("Socket [{0}] is out of step: the connection starts anew", _type);
                    ResetReceiver();
                    Disconnect();
                    return;
                }
                if (_receivedBytes - offset < length + HEADER_LENGTH) break;
                ReadOnlySpan<byte> message = _receiverBuffer.AsSpan(offset + HEADER_LENGTH, (int)length);
                offset += HEADER_LENGTH + (int)length;
                ReceiveMsg(BinaryPrimitives.ReadUInt32BigEndian(message), message[MSGID_LENGTH..]);
                if (Disposed || stream != _streams) return;  // a handler closed or replaced the connection
            }
            _receivedBytes -= offset;
            if (offset > 0) _receiverBuffer.AsSpan(offset, _receivedBytes).CopyTo(_receiverBuffer);
        }

        // A handler that fails loses its own message only.
        void ReceiveMsg(uint cmd, ReadOnlySpan<byte> body)
        {
            try
            {
                _messages.Raise(cmd, body);
            }
            catch (Exception e)
            {
                Debug.LogError("Network: handle exception: " + e.Message + e.StackTrace);
            }
        }
    }
}
