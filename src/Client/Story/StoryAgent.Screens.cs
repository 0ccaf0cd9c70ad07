namespace Kazro.Client.Story;

// Screens, links and tutorials.
public abstract partial class StoryAgent
{
    public void UI_open(string param0) => UIMgr.CmdUI<UICmd_OpenUI>.Send(param0);
    public void UI_close(string param0) => UIMgr.CmdUI<UICmd_CloseUI>.Send(param0);

    public void UI_changePosition(string param0, Vector3 param1)
    {
        if (UIMgr.GetUI<UIBase>(param0) is { } screen) screen.Transform.LocalPosition = param1;
    }

    public void StartGacha() => UI_open(Name_UI.UI_Gacha);

    /// <param name="ui_name">A jump link.</param>
    public void Tutorial_Open_UI(string ui_name) => HelperGotoUI.Go(ui_name, true);

    public void Newbie_Guide_Start([Names("GameData_Tutorial")] int guide_id) =>
        Singleton<TutorialManager>.Get().Tutorial_start(guide_id);
    public bool Newbie_Guide_Condition([Names("GameData_Tutorial")] int guide_id) =>
        Singleton<TutorialManager>.Get().IsComplete(guide_id);

    public void Joystick_SetSprite_A([Names("sprite")] string param0) =>
        SceneSingleton<CityJoystickControl>.Get()?.SetASprite(param0);

    /// <summary>The nearest person of the city with that model plays an action once.</summary>
    public void Npc_playAnim([Names("GameData_Model")] int param0, string param1)
    {
        if (Singleton<CharacterManager>.Get().Target.OrNull() is not { } target) return;
        if (Singleton<CityNPCManager>.Get().GetNearestNpcByModelID(param0, target.Position).OrNull() is { } model)
            PlayOnce(model, param1);
    }

    protected static void PlayOnce(CommonModel model, string action)
    {
        model.PlayActionNow(action, false, 0, 0);
        model.PlayDefault(true, 0.3f);
    }
}
