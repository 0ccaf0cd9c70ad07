namespace Kazro.Client.Ui;

/// <summary>Where the rating of one buddy comes from.</summary>
public sealed class UI_Character_compositeValue : CharacterPage
{
    const int _MAX_VALUE_LENGTH = 132;

    public Label uiLabel_total;
    /// <summary>The sum, then what level, cores, gems and awakening give.</summary>
    public Label[] uiArrLabel_attack = [], uiArrLabel_hp = [];
    public Transform[] uiArrTrans_group = [];
    public TextureWidget uiTexture_buddy;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_compositeValue__setContent)cmd_setContent);

    void cmd_setContent(Buddy? in_buddy)
    {
        if (in_buddy is null) return;
        uiLabel_total.Text = $"{CompositeValueCalculator.GetCompositeValue(in_buddy, 0)}";
        Show(uiArrLabel_attack, CompositeValueCalculator.GetCompositeValue_attack,
            CompositeValueCalculator.GetCompositeValue_attack__level, CompositeValueCalculator.GetCompositeValue_attack__core,
            CompositeValueCalculator.GetCompositeValue_attack__gem, CompositeValueCalculator.GetCompositeValue_attack__awaken);
        Show(uiArrLabel_hp, CompositeValueCalculator.GetCompositeValue_hp,
            CompositeValueCalculator.GetCompositeValue_hp__level, CompositeValueCalculator.GetCompositeValue_hp__core,
            CompositeValueCalculator.GetCompositeValue_hp__gem, CompositeValueCalculator.GetCompositeValue_hp__awaken);
        uiTexture_buddy.Texture = GLMisc.LoadUITexture(GLMisc.GetLiPortraitBySkin(in_buddy.BindChar),
            UIComponent_avatar.FOLDER_UI_SKIN_TRXTURE);
        foreach (Transform group in uiArrTrans_group) Center(group);

        void Show(Label[] labels, params Func<Buddy, int, int>[] parts)
        {
            for (int i = 0; i < parts.Length; i++) setValue(labels[i], parts[i](in_buddy, 0));
        }
    }

    static void setValue(Label label, int value)
    {
        label.Overflow = Overflow.Grow;
        label.Text = $"{value}";
        if (label.Width > _MAX_VALUE_LENGTH)
        {
            label.Size = new Vector2(_MAX_VALUE_LENGTH, label.Height);
            label.Overflow = Overflow.Shrink;
        }
    }
}
