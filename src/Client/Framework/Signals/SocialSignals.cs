namespace Kazro.Client.Framework;

// Chat, friends, blocked players and mail.

public delegate void Signal_Chat__ClientBroadcast(string in_msg, int in_number);
public delegate void Signal_Chat__LineChange(int line);
public delegate void Signal_Chat__NewBubbleMessage(MessageData_client in_clientMsgData);
public delegate void Signal_Chat__NewMessage(MessageData_client in_clientMsgData);
public delegate void Signal_Chat__NewTeamMessage();

public delegate void Signal_Friend__Delete(int DesUserid);
public delegate void Signal_Friend__Gift(int DesUserid);
public delegate void Signal_Friend__NewMessage(MessageData_client in_clientMsgData);
public delegate void Signal_Friend__RefreshSpecialAttention(int in_userId, int in_specialAttention);
public delegate void Signal_Friend__newFriend(ProtoData_Friend_Info in_friendInfo);
public delegate void Signal_Friend__sendFriendPoint();

public delegate void Signal_BlackList_Add(ProtoData_BlackList info);
public delegate void Signal_BlackList_BlockState(bool block);
public delegate void Signal_BlackList_ListUpdate();
public delegate void Signal_BlackList_Remove(int userId);

public delegate void Signal_Mail__Read(int mailid);
