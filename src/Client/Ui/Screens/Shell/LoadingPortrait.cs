namespace Kazro.Client.Ui;

/// <summary>Shows one of the cast, with the name, while the player waits.</summary>
public sealed class LoadingPortrait : Component
{
    const int _PORTRAIT_WIDTH = 1300, Variants = 2;
    const float DegreesPerSecond = -300;

    /// <summary>Ids of characters, apart by semicolons.</summary>
    public string validCharIDs = "";
    /// <summary>Where the portraits are, without what follows the name: "_id_variant".</summary>
    public string portraitPath = "";

    SceneObject? _portrait;

    /// <summary>Another one by chance. False when the id drawn is nobody's.</summary>
    public bool ShowAny()
    {
        string[] ids = validCharIDs.Split(';');
        if (!int.TryParse(ids[Random.Shared.Next(ids.Length)], out int id)
            || Singleton<DataHub>.Get().GetData<GameData_Character>(id) is not { } character)
        {
            return false;
        }
        string path = $"{portraitPath}_{id}_{GLMisc.GetRandomInclusive(1, Variants)}";
        if (_portrait != null) Objects.Destroy(_portrait);
        SceneObject? template = Assets.Load<SceneObject>(path);
        if (template == null)
        {
            Debug.LogError("error portrait: " + path);
            return true;
        }
        // Made in its place: an anchor looks for the screen's edge when it appears.
        _portrait = Objects.Copy(template!, Transform);
        Misc.SetLayer(_portrait, Object.Layer);
        ShowName(_portrait.Transform, character.name);
        return true;
    }

    static void ShowName(Transform portrait, string text)
    {
        if (portrait.Find("spriteBG2/labelName")?.Object.GetComponent<Label>() is not { } name) return;
        name.Text = text;
        if (portrait.Find("spriteBG2")?.Object.GetComponent<Widget>() is { } ground) ground.Width = _PORTRAIT_WIDTH + name.Width;
    }

    /// <summary>Turns what shows that the game waits. Called every frame.</summary>
    public static void Spin(Transform spinner) =>
        spinner.LocalRotation *= Rotations.FromEuler(new Vector3(0, 0, DegreesPerSecond * Clock.Delta));
}
