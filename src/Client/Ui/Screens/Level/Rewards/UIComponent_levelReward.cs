namespace Kazro.Client.Ui;

/// <summary>A reward in any list of the game: the item, why it is given, and its count or name.</summary>
public sealed class UIComponent_levelReward : UIComponentBase
{
    const int BG_WIDTH_INCRE = 34;
    const int White = 1, Grey = 2;
    static readonly string[] _tagKeys = ["UI_Clearance_v2_intro__vipReward", "UI_DungeonGain_Level_extraItem",
        "UI_DungeonGain_Level_actItem"];

    public UIComponent_item uiScript_item;
    /// <summary>Month card, extra and activity.</summary>
    public Sprite[] uiArrSprite_tag = [];
    public Label[] uiArrLabel_tag = [];
    public SceneObject uiObj_noVip;
    public Label uiLabel_intro;
    /// <summary>The strip on which a black text stands; one of another colour stands below the item.</summary>
    public SceneObject uiObj_introPlate;

    ProtoData_Item? _item;
    (Color Color, float Size, Vector3 Place)? _laidOut;

    public ProtoData_Item? Item => _item;

    public override void Reset()
    {
        _laidOut ??= (uiLabel_intro.Color, uiLabel_intro.FontSize, uiLabel_intro.Transform.LocalPosition);
        (uiLabel_intro.Color, uiLabel_intro.FontSize, uiLabel_intro.Transform.LocalPosition) = _laidOut.Value;
        uiScript_item.Reset();
        uiLabel_intro.Text = "";
        uiArrSprite_tag[0].Object.Active = uiObj_introPlate.Active = false;
    }

    /// <param name="in_type">A <see cref="LevelRewardType"/>.</param>
    public void Init(ProtoData_Item? in_item, int in_type)
    {
        if (in_item is null) return;
        uiScript_item.Init(_item = in_item);
        for (int i = 0; i < _tagKeys.Length; i++)
        {
            uiArrSprite_tag[i].Object.Active = in_type == i + 1;
            if (in_type != i + 1) continue;
            uiArrLabel_tag[i].Text = Localization.Get(_tagKeys[i]);
            uiArrSprite_tag[i].Width = uiArrLabel_tag[i].Width + BG_WIDTH_INCRE;
        }
        uiObj_noVip.Active = !Singleton<EveryDayTaskManager>.Get().IsMonthCardEnable;
    }

    public void SetRewardNum() => SetRewardNum(Color.Black);
    public void SetRewardNum(Color in_color) => ShowCount(Localization.Get("Code_UIComponent_item__title1"), in_color);

    public void SetRewardNum(Color in_color, int in_fontSize, int in_ofsetY)
    {
        if (!ShowCount("", in_color)) return;
        uiLabel_intro.FontSize = in_fontSize;
        uiLabel_intro.Transform.LocalPosition += new Vector3(0, in_ofsetY, 0);
    }

    /// <summary>Keeps the item's own strip: 1 writes it white, 2 grey.</summary>
    public void SetFontColor(int in_color)
    {
        if (in_color == White) uiScript_item.BottomTextWhite();
        if (in_color == Grey) uiScript_item.BottomTextGray();
        ShowIntro(false);
    }

    public void SetBottomName(int in_color)
    {
        uiLabel_intro.Text = _item?.Csv?.name ?? "";
        if (in_color is White or Grey)
            uiLabel_intro.Color = in_color == White ? Color.White : new Color(145 / 255f, 145 / 255f, 145 / 255f);
        ShowIntro(true);
    }

    bool ShowCount(string prefix, Color color)
    {
        if (_item is not { itemNum: not 0 }) return uiLabel_intro.Object.Active = uiObj_introPlate.Active = false;
        uiLabel_intro.Text = prefix + _item.itemNum;
        uiLabel_intro.Color = color;
        ShowIntro(true);
        return true;
    }

    void ShowIntro(bool show)
    {
        uiLabel_intro.Object.Active = show;
        uiObj_introPlate.Active = show && uiLabel_intro.Color == Color.Black;
        if (uiObj_introPlate.Active) GLMisc.SetLocalY(uiLabel_intro.Transform, uiObj_introPlate.Transform.LocalPosition.Y);
        uiScript_item.uiObj_bottom.Active = !show;
    }
}
