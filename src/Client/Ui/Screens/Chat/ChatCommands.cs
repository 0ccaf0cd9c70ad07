namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Chat__CbClose();
public delegate void UICmd_UI_Chat__RefreshFriendRequest();
public delegate void UICmd_UI_Chat__switchPageFriend();
public delegate void UICmd_UI_Chat__RefreshGroups(int groupId);
public delegate void UICmd_UI_Chat__OpenPeerChat(int in_userId, string in_userName);
public delegate void UICmd_UI_Chat__OpenGuildChat();
public delegate void UICmd_UI_Chat__OpenTeamChat();
