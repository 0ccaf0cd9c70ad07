namespace Kazro.Client.Ui;

/// <summary>Tells what the classes of buddies are good at.</summary>
public sealed class UI_Character_classIntro : CharacterPage
{
    /// <summary>From class 1 on.</summary>
    public SceneObject[] uiArrObj_buttons = [];
    public TweenPosition uiTween_marker;
    public Label uiLabel_name, uiLabel_desc;

    public override void Init()
    {
        base.Init();
        for (int i = 0; i < uiArrObj_buttons.Length; i++)
        {
            int classId = i + 1;
            uiArrObj_buttons[i].GetComponent<Sprite>()!.Source = UI_Character.ClassSprite(classId);
            AuthoredEvent click = uiArrObj_buttons[i].GetComponent<Button>()!.Click;
            click.Clear();
            click.Add(() => Select(classId, true));
        }
    }

    public void Select(int classId, bool tweening)
    {
        if (uiArrObj_buttons.ElementAtOrDefault(classId - 1) is not { } button) return;
        uiLabel_name.Text = Text("UI_Character_v2_class" + classId);
        uiLabel_desc.Text = Text("UI_Character_v2_classIntro" + classId);
        if (tweening) TweenPosition.Begin(uiTween_marker.Object, uiTween_marker.Duration, button.Transform.LocalPosition);
        else uiTween_marker.Transform.LocalPosition = button.Transform.LocalPosition;
    }

    public void CB_close() => closeMe();
}
