namespace Kazro.Client.Framework;

// Network, download, login and screens.

/// <summary>Raised before each attempt to send a request.</summary>
public delegate void Signal_Net__HttpRequest(string in_httpUrl);
/// <summary>Raised when an attempt has ended, after its callback.</summary>
public delegate void Signal_Net__HttpResponse(bool in_success, string in_httpUrl);
/// <summary>A step of loading, for the others in the room; 100 is the last.</summary>
public delegate void Signal_Net__LoadingStep(int in_userId, int in_step);
public delegate void Signal_AssetBundleDownload(string bundleName, long processed, long total);
/// <summary>A downloaded bundle can't be opened any more.</summary>
public delegate void Signal_AssetBundleDamaged(string path);

public delegate void Signal_Login__Fail(int result, string reason);
/// <summary>A server was chosen.</summary>
public delegate void Signal_Login__LoginGame(ProtoData_ServerStatus ss);
public delegate void Signal_Login__Success();
public delegate void Signal_Login__createPlayer(int in_id, string in_name);
/// <summary>The account is loaded.</summary>
public delegate void Signal_Login__in(int in_id, string in_name);

public delegate void Signal_Register__SetState(bool b_isRegister);
public delegate void Signal_Register__Start(string name, int gender, int nature, string code);

public delegate void Signal_UI__SuccessReconnect();
public delegate void Signal_UI__cityTaskButtonProg(int in_taskType);
public delegate void Signal_UI__endLoading();
/// <summary>A screen has covered the world with a blurred picture of it.</summary>
public delegate void Signal_UI__worldCovered();
public delegate void Signal_UI__shopPageRefreshItemType();
