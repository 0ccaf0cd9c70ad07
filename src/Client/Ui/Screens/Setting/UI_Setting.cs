namespace Kazro.Client.Ui;

/// <summary>The settings: a page a tab. Changes take effect at once; leaving a page with unsaved ones asks first.</summary>
public sealed class UI_Setting : UIBase
{
    public enum TemplateType { Sound, Game, Control, Graphics, BlackList, Migration, Exchange, JpLaw }

    [Authored]
    public sealed class Template
    {
        public TemplateType Type;
        public string LocalizeKey = "";
        public int SortOrder;
        public SceneObject Paper;
    }

    enum Preview { None, Loading, Shown }

    public CloseBar uiCloseBar;
    public Template[] Templates = [];
    public SceneObject uiObj_tab;
    public Table uiTable_tabs;
    public TextureWidget uiTex_preview;

    readonly List<UI_SettingTab> _tabs = [];
    TemplateType _selected;
    Preview _previewState;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Setting__goPage)(type => selectTab((TemplateType)type, false, true)));

    /// <summary>Whole percents; the nearest number below 0.53 still has 53 of them.</summary>
    internal static int Percent(float value) => (int)(100 * value + MathF.CopySign(0.001f, value));

    public override void Init()
    {
        base.Init();
        uiObj_tab.Active = uiTex_preview.Object.Active = false;
        foreach (Template template in Templates) template.Paper.Active = false;
        buildTabs();
        selectTab(TemplateType.Sound, true, false);
    }

    public override void Term()
    {
        base.Term();
        if (_previewState != Preview.None) Singleton<GameSettingManager>.Get().DestroyPreviewScene();
    }

    void buildTabs()
    {
        foreach (Template template in Templates.OrderBy(static template => template.SortOrder))
        {
            if (template.Type == TemplateType.Exchange) continue;
            UI_SettingTab tab = Objects.Copy(uiObj_tab, uiObj_tab.Transform.Parent).GetComponent<UI_SettingTab>()!;
            tab.Init(template, () => selectTab(template.Type, false, true));
            _tabs.Add(tab);
        }
        uiTable_tabs.ArrangeSoon();
    }

    UI_SettingTab? TabOf(TemplateType type) => _tabs.Find(tab => tab.Template.Type == type);

    void selectTab(TemplateType type, bool forceUpdate, bool saveTip)
    {
        if ((type == _selected && !forceUpdate) || TabOf(type) is not { } next) return;
        if (saveTip && updateSetting(() => selectTab(type, forceUpdate, true))) return;
        if (TabOf(_selected) is { } old)
        {
            old.Choose(false);
            old.Template.Paper.Active = false;
        }
        _selected = type;
        next.Choose(true);
        showPage(next.Template);
    }

    void showPage(Template template)
    {
        SceneObject paper = template.Paper;
        paper.Active = true;
        switch (template.Type)
        {
            case TemplateType.Sound: paper.GetComponent<UI_SettingPageSound>()!.RefreshData(); break;
            case TemplateType.Game: paper.GetComponent<UI_SettingPageGame>()!.RefreshData(); break;
            case TemplateType.Control: paper.GetComponent<UI_SettingPageCtrl>()!.RefreshData(); break;
            case TemplateType.BlackList: paper.GetComponent<UI_SettingPageBlackList>()!.RefreshData(); break;
            case TemplateType.Migration: paper.GetComponent<UI_SettingPageMigration>()!.selectTab(0); break;
            case TemplateType.JpLaw: paper.GetComponent<UI_SettingPageJpLaw>()!.refreshContent(0); break;
            case TemplateType.Graphics:
                paper.GetComponent<UI_SettingPageQuality>()!.RefreshData();
                ShowPreview();
                break;
        }
    }

    void ShowPreview()
    {
        if (_previewState != Preview.None) return;
        _previewState = Preview.Loading;
        Singleton<GameSettingManager>.Get()
            .CreatePreviewScene(new VecInt2((int)uiTex_preview.Width, (int)uiTex_preview.Height), texture =>
            {
                uiTex_preview.Texture = texture;
                uiTex_preview.Object.Active = true;
                _previewState = Preview.Shown;
            });
    }

    /// <summary>Asks what to do with unsaved changes, then goes on; false when there are none, and nothing was asked.</summary>
    bool updateSetting(Action action)
    {
        if (TabOf(_selected)?.Template is not { Type: <= TemplateType.Graphics } template
            || template.Paper.GetComponent<ISettingSave>() is not { } page || !page.NeedSave())
        {
            return false;
        }
        UI_PopConfirm.Ask(Localization.Get("Code_SettingIsSave"), "UI_Setting_save", () => Save(page, action),
            "UI_Setting_discard", () =>
        {
            page.CB_cancel();
            action();
        });
        return true;
    }

    static void Save(ISettingSave page, Action action)
    {
        // This page may have a question of its own before it saves.
        if (page is UI_SettingPageQuality quality)
        {
            quality.CB_saveWithCB(action);
            return;
        }
        page.CB_save();
        action();
    }

    public void CB_close()
    {
        if (!updateSetting(CB_close)) closeMe();
    }

    public void CB_CloseBar_Close() => closeUpdateSetting(uiCloseBar.CB_close);
    public void CB_CloseBar_Back() => closeUpdateSetting(uiCloseBar.CB_back);

    internal override bool TakesBackKey()
    {
        CB_CloseBar_Back();
        return true;
    }

    void closeUpdateSetting(Action action)
    {
        if (!updateSetting(action)) action();
    }
}
