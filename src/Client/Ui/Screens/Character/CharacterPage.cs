using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>Base of the screens on which buddies and their equipment are looked at and made stronger.</summary>
public abstract class CharacterPage : UIBase
{
    const float PressPause = 0.5f;
    static readonly Color Short = GLMisc.Color(255, 92, 108);

    float _lastPress = float.NegativeInfinity;

    internal static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    internal static PackageSystem Bag => Master.PackageSubSystem;

    internal static T? Row<T>(int id) where T : class, DataBase, new() => Singleton<DataHub>.Get().GetData<T>(id);

    internal static List<T> Rows<T>() where T : class, DataBase, new()
    {
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        return rows;
    }

    /// <summary>The text of a key, with its line breaks.</summary>
    internal static string Text(string key) => Localization.Get(key).Replace('^', '\n');

    internal static string Text(string key, object argument) => string.Format(CultureInfo.InvariantCulture, Text(key), argument);

    /// <summary>Written in black, for the light cards.</summary>
    internal static string Ink(string text) => $"[000000]{text}[-]";

    /// <summary>Of markers for 1, 2, 3 …, shows that of a number.</summary>
    internal static void ShowMarker(SceneObject[] markers, int number)
    {
        for (int i = 0; i < markers.Length; i++) markers[i].Active = i + 1 == number;
    }

    /// <summary>How many are held and needed, in red while they are too few.</summary>
    internal static void ShowHeld(Label label, int held, int needed)
    {
        label.Text = $"{held}/{needed}";
        label.Color = held < needed ? Short : Color.White;
    }

    /// <summary>Plays an effect of screens on an object, on its layer unless another is given.</summary>
    internal static CommonEffect? PlayEffect(string name, Transform on, int? layer = null)
    {
        CommonEffect? effect = GLMisc.PlayUIEffect(name, on, false);
        if (effect != null) Misc.SetLayer(effect.Object, layer ?? on.Object.Layer);
        return effect;
    }

    /// <summary>Moves an object sideways until the middle of its widgets lies at an x of its parent.</summary>
    internal static void Center(Transform group, float x = 0) =>
        GLMisc.SetLocalX(group, x - WidgetBounds.Of(group, group).Center.X);

    internal static void RefreshHints() => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();

    protected static void Open(string screen) => UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);

    protected override void setupDelegateCmd() { }

    /// <summary>Whether a press counts: not while an answer is awaited, and not the second one of a double click.</summary>
    protected bool checkIsPress()
    {
        if (WaitNetShowMgr.IsWaiting || Now - _lastPress < PressPause) return false;
        _lastPress = Now;
        return true;
    }
}
