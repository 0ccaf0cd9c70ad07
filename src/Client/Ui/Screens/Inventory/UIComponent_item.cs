using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>
/// The one item icon of the whole interface. A press shows what the item is, unless the screen wants something else.
/// </summary>
public class UIComponent_item : UIComponentBase, ITapHandler, IDragHandler
{
    public delegate void Delegate_pressUp(UIComponent_item in_this);

    public const int NUMBER_STAR = 5;
    public const float SHOW_TOOLTIP_DELAY = 0;
    const string _NAME_ICON_ADDON = "Component_itemAddOn";
    const string Empty = "empty", NoItem = "无物品";
    const float DragDistance = 5, SinkSeconds = 0.1f;
    static readonly Vector3 PressedScale = new(0.95f, 0.95f, 1);
    static readonly Color Gray = new(145 / 255f, 145 / 255f, 145 / 255f);

    public BoxCollider uiCollider_bg;
    public Sprite uiSprite_bg, uiSprite_icon;
    public SceneObject uiObj_bottom;
    /// <summary>Caption and number of the bottom strip.</summary>
    public Label uiLabel_title, uiLabel_number;
    public SceneObject uiObj_choosed, uiObj_equiped;
    public SceneObject[] uiArrObj_star = new SceneObject[NUMBER_STAR];

    /// <summary>A place in the list that owns the widget.</summary>
    [NotAuthored] public int Index = -1;

    ProtoData_Item? _item;
    GameData_Item? _data;
    float _pressTime;
    Delegate_pressUp? _callBackPressUp;
    Component_itemAddOn? _iconAddOn;

    /// <summary>A copy of the record shown, or none.</summary>
    public ProtoData_Item? Item => _item;
    public GameData_Item? Data => _data;
    public int CsvIdShow { get; private set; }

    public override void Reset()
    {
        uiCollider_bg.IsOn = true;
        uiSprite_bg.Source = UIAtlasMgr.Item?.GetSprite(NoItem);
        uiSprite_icon.Source = UIAtlasMgr.Item?.GetSprite(Empty);
        uiLabel_title.Text = uiLabel_number.Text = "";
        SetBottomColor(Color.Black);
        _item = null;
        _data = null;
        _pressTime = 0;
        Index = -1;
        CsvIdShow = 0;
        RestoreDefaultLongPressCallBack();
        uiObj_choosed.Active = uiObj_equiped.Active = false;
        GLMisc.SetSpriteEnable(Object, true);
        foreach (SceneObject star in uiArrObj_star) star.Active = false;
        if (_iconAddOn == null) _iconAddOn = MakeAddOn();
        if (_iconAddOn != null) _iconAddOn.Object.Active = false;
    }

    Component_itemAddOn? MakeAddOn()
    {
        if (Assets.Load<SceneObject>("Prefab/UI/" + _NAME_ICON_ADDON).OrNull()
            ?.GetComponent<Component_itemAddOn>() is not { } template)
        {
            return null;
        }
        Component_itemAddOn made = Objects.Copy(template, uiSprite_icon.Transform);
        Misc.SetLayer(made.Object, Object.Layer);
        return made;
    }

    /// <summary>Shows a record. A callback of the screen's own is set afterwards.</summary>
    public void Init(ProtoData_Item? in_item)
    {
        Reset();
        if (in_item is null || !Singleton<PlayerManager>.Valid()) return;
        _item = new ProtoData_Item(in_item);
        if (_item.Csv is not { } row) return;
        _data = row;
        CsvIdShow = row.ID;
        uiObj_bottom.Active = true;
        bool isEquip = IsEquipType(row.itemType);
        if (isEquip) SetBottom("Code_UIComponent_item__title2", _item.level);
        else ShowNum();
        uiSprite_bg.Source = UIAtlasMgr.Item?.GetSprite(GetIconOfRare(row.rare));
        SetItemIcon(row, uiSprite_icon, _iconAddOn);
        if (isEquip) uiObj_equiped.Active = GLMisc.IsEquipWeared(Singleton<PlayerManager>.Get().Master, _item.itemId);
        if ((EnumItemType)row.itemType is not (EnumItemType.CoreAttack or EnumItemType.CoreLife)
            || GLMisc.GetEquipCoreLevelData(row.ID, _item.level) is not { } level)
        {
            return;
        }
        for (int i = 0; i < uiArrObj_star.Length; i++) uiArrObj_star[i].Active = i < level.breakLevel;
    }

    /// <summary>Shows one piece of an item.</summary>
    public void Init(int in_csvId) => Init(new ProtoData_Item(in_csvId, 1, 1, 1, 0, 0, 0, 0, 0));

    /// <summary>Shows the count, also of equipment.</summary>
    public void ShowNum()
    {
        uiObj_bottom.Active = true;
        SetBottom("Code_UIComponent_item__title1", _item!.itemNum);
    }

    void SetBottom(string caption, int number)
    {
        uiLabel_title.Text = Localization.Get(caption);
        uiLabel_number.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    public void BottomTextWhite() => SetBottomColor(Color.White);
    public void BottomTextGray() => SetBottomColor(Gray);

    void SetBottomColor(Color color) => uiLabel_title.Color = uiLabel_number.Color = color;

    public void SetChoosed(bool in_choosed) { if (_item?.cItemId > 0) uiObj_choosed.Active = in_choosed; }
    public bool IsChoosed() => uiObj_choosed.Active;
    public void SwitchChoosed() => SetChoosed(!IsChoosed());
    public bool IsWeared() => uiObj_equiped.Active;

    /// <summary>What a press does; none for nothing.</summary>
    public void SetLongPressCallBack(Delegate_pressUp? in_clickCallBack) => _callBackPressUp = in_clickCallBack;
    public void RestoreDefaultLongPressCallBack() => _callBackPressUp = CallBack_showToolTip;
    public void DoClick()
    {
        if (_callBackPressUp is null) return;
        InterfaceSounds.Want(InterfaceSound.Press);
        _callBackPressUp(this);
    }

    public void OnPress(bool pressed)
    {
        TweenScale.Begin(uiSprite_bg.Object, SinkSeconds, pressed && _callBackPressUp is not null ? PressedScale : Vector3.One);
        float began = _pressTime;
        _pressTime = pressed ? (float)Clock.RealTime : 0;
        if (!pressed && began != 0 && (float)Clock.RealTime - began >= SHOW_TOOLTIP_DELAY) DoClick();
    }

    public void OnDrag(Vector2 delta)
    {
        if (MathF.Abs(delta.X) > DragDistance || MathF.Abs(delta.Y) > DragDistance) _pressTime = 0;
    }

    /// <summary>Shows what the item is, or what it holds.</summary>
    public void CallBack_showToolTip(UIComponent_item in_this)
    {
        if (in_this.Item is not { cItemId: > 0 } || _item?.Csv is not { } row) return;
        string[] tip = row.extraTip.Split('|');
        if (row.extraTip.Length == 0 || tip[0] == "1")
        {
            ItemTipTrigger.Show(_item);
            return;
        }
        List<ProtoData_Item> items = [];
        bool showsNumber = false;
        foreach (string entry in tip.Skip(1))
        {
            int[] fields = Array.ConvertAll(entry.Split(' '), GLMisc.ToInt);
            if (fields is [var id, var star, var level]) items.Add(new ProtoData_Item(id, 1, star, level, 0, 0, 0, 0, 0));
            else if (fields is [var id2, var count, var star2, var level2])
            {
                items.Add(new ProtoData_Item(id2, count, star2, level2, 0, 0, 0, 0, 0));
                showsNumber = count != 0;
            }
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(
            Localization.Get("UI_TaskDelegate__bonus"), row.extraTipDesc, items, false, true, showsNumber,
                Localization.Get("UI_CommonUseItemPop1or2_v2__confirm"), null);
    }

    /// <summary>Whether a buddy can wear items of the type.</summary>
    public static bool IsEquipType(int in_type) => (EnumItemType)in_type is >= EnumItemType.Force and <= EnumItemType.GemSquare;
    public static bool IsGemType(int in_type) => (EnumItemType)in_type is EnumItemType.GemTriangle or EnumItemType.GemSquare;

    /// <summary>The background of a rarity.</summary>
    public static string GetIconOfRare(int in_rare) =>
        in_rare switch { 2 => "绿", 3 => "蓝", 4 => "紫", 5 => "黄", 6 => "红", _ => "白" };

    /// <summary>Draws an item's icon, or in its place the decoration that its kind has.</summary>
    public static void SetItemIcon(GameData_Item? in_itemData, Sprite? mo_icon, Component_itemAddOn? mo_iconAddOn)
    {
        if (in_itemData is null || mo_icon == null) return;
        bool isDecorated = mo_iconAddOn != null && mo_iconAddOn!.Init(in_itemData);
        mo_icon!.Source = UIAtlasMgr.Item?.GetSprite(isDecorated ? Empty : in_itemData.icon);
        if (mo_iconAddOn != null) mo_iconAddOn!.Object.Active = isDecorated;
    }
}
