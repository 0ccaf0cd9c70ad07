using System.Text;

namespace Kazro.Client.Ui;

/// <summary>Founds a chat group, or enters one by its number.</summary>
public sealed class UI_Chat_createGroup : UIBase
{
    /// <summary>In UTF-8; a text is shorter.</summary>
    const int _MAX_GROUP_NAME_LENGTH = 24, _MAX_GROUP_DESC_LENGTH = 100, _MAX_GROUP_PASS_WORD_LENGTH = 24;

    public InputField uiInput_joinId, uiInput_joinPassword, uiInput_createName, uiInput_createAnnounce, uiInput_createCode;
    public SceneObject uiObj_createUseCodeIcon, uiObj_createUseCodeNode;
    public Label uiLabel_createDesc;

    readonly SocketListener _listener = new();

    protected override void setupDelegateCmd() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        _listener.Listen<GATE_SC_CreateChatGroup>(Cmd.GateScCreateChatGroup, Created);
        _listener.Listen<GATE_SC_EnterChatGroup>(Cmd.GateScEnterChatGroup, Entered);
    }

    protected override void OnDestroyed()
    {
        _listener.Dispose();
        base.OnDestroyed();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        int minimum = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_CHAT_GROUP_OPEN);
        uiLabel_createDesc.Text = StrangerText.Format("UI_Chat__groupCreateDesc", GLMisc.GetClearanceLvName(minimum));
    }

    public void CB_close() => closeMe();

    public void CB_usePassword() =>
        uiObj_createUseCodeNode.Active = uiObj_createUseCodeIcon.Active = !uiObj_createUseCodeIcon.Active;

    public void CB_join()
    {
        int id = GLMisc.ToInt(uiInput_joinId.Value);
        if (id < 1) UI_FloatText.Tell(Name_FloatText.NoGroupId);
        else
        {
            Singleton<GameOnlineManager>.Get().SendMsg(Cmd.GateCsEnterChatGroup,
                new GATE_CS_EnterChatGroup { GroupID = id, Pwd = uiInput_joinPassword.Value });
        }
    }

    public void CB_create()
    {
        bool hasPassword = uiObj_createUseCodeIcon.Active;
        string name = uiInput_createName.Value, password = hasPassword ? uiInput_createCode.Value : "";
        string announce = uiInput_createAnnounce.Value is { Length: > 0 } typed
            ? typed
            : Localization.Get("UI_Chat__groupDefaultAnnounce");
        string? refusal;
        if (name.Length == 0) refusal = Name_FloatText.NoGroupName;
        else if (hasPassword && (password.Length == 0 || password == Localization.Get("UI_Chat__groupCode")))
            refusal = Name_FloatText.NoGroupCode;
        else if (Bytes(name) >= _MAX_GROUP_NAME_LENGTH) refusal = Name_FloatText.FailCreateGroup_longName;
        else if (StringFilter.CheckBlankChar(Filtered(name))) refusal = Name_FloatText.FailCreateGroup_errorName;
        else if (Bytes(announce) >= _MAX_GROUP_DESC_LENGTH) refusal = Name_FloatText.FailCreateGroup_longDesc;
        else if (Bytes(password) >= _MAX_GROUP_PASS_WORD_LENGTH) refusal = Name_FloatText.FailCreateGroup_longPW;
        else refusal = null;
        if (refusal is not null) UI_FloatText.Tell(refusal);
        else
        {
            Singleton<GameOnlineManager>.Get().SendMsg(Cmd.GateCsCreateChatGroup,
                new GATE_CS_CreateChatGroup { Name = Filtered(name), Pwd = password, Announcement = Filtered(announce) });
        }
    }

    static int Bytes(string text) => Encoding.UTF8.GetByteCount(text);

    static string Filtered(string text) => SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(text);

    void Entered(GATE_SC_EnterChatGroup body)
    {
        if (body is not { Result: (int)ERRORCODE.Success, Info: { } group })
        {
            UI_FloatText.Tell(Name_FloatText.FailJoinGroup);
            return;
        }
        string welcome = StrangerText.Format("UI_Chat_createGroup__successJoin", group.Name);
        Finish($"{welcome}\n{StrangerText.Format("UI_Chat_createGroup__announce", group.Annoc)}", group.GroupID);
    }

    void Created(GATE_SC_CreateChatGroup body)
    {
        if (body.Result == (int)ERRORCODE.Success)
            Finish(StrangerText.Format("UI_Chat_createGroup__successCreate", body.Info?.GroupID ?? -1), -1);
        else
        {
            UI_FloatText.Tell((ERRORCODE)body.Result switch
            {
                ERRORCODE.GateChatGroupTextLengthError => Name_FloatText.FailCreateGroup_long,
                ERRORCODE.GateChatGroupPwdUnicodeError => Name_FloatText.FailCreateGroup_errorPW,
                ERRORCODE.GateChatGroupNameUnicodeError => Name_FloatText.FailCreateGroup_errorName,
                ERRORCODE.GateChatGroupAnnoUnicodeError => Name_FloatText.FailCreateGroup_errorAnnounce,
                _ => Name_FloatText.FailCreateGroup,
            });
        }
    }

    void Finish(string text, int groupId) => UI_PopConfirm.Tell(text, () =>
    {
        UIMgr.CmdUI<UICmd_UI_Chat__RefreshGroups>.Send(groupId);
        closeMe();
    });
}
