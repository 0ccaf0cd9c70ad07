namespace Kazro.Client.Players;

/// <summary>Tells when the signed-in player's rating has changed.</summary>
public static class CompositeValueNotify
{
    const int None = -1;

    static int _lastValue = None;

    public static void UpdateValue()
    {
        // A new player isn't told of ratings before he is in the city with the others.
        if (SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.Debut
            && Singleton<MessageManager>.Get().LineID == -1)
        {
            return;
        }
        int old = _lastValue;
        _lastValue = Singleton<PlayerManager>.Get().Master.CompositeValueSubSystem.GetCompositeValue(0, 0);
        if (old == None || _lastValue == old) return;
        if (SceneSingleton<UIMgr>.Valid() && UIMgr.GetNowTopUINameInNotFrontMostLayer() != Name_UI.UI_Character)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_CompositeValueNotify);
            UIMgr.CmdUI<UICmd_UI_CompositeValueNotify__SetContent>.Send(old, _lastValue);
        }
        Signals.Find<Signal_Player__MasterDataChangeCompositeValue>()?.Invoke(old, _lastValue);
    }

    /// <summary>The next value is the first: nothing is told of it.</summary>
    public static void ResetValue() => _lastValue = None;
}
