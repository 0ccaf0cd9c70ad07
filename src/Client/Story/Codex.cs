namespace Kazro.Client.Story;

/// <summary>
/// Runs a page of the codex once: each call of its tree adds a chapter, a question or a module to the open screen.
/// </summary>
public sealed class Codex : TreeAgent
{
    public bool End { get; private set; }

    static UI_Codex? uiCodex => UIMgr.GetUI<UI_Codex>(Name_UI.UI_Codex);

    /// <summary>None when the player has turned to another page since this one was asked for.</summary>
    UICtrl_CodexCommonList? Page => uiCodex is { } screen && screen.Drama == Object.Name ? screen.uiCtrl_listCommon : null;

    protected override float NextTreeRandom() => Random.Shared.NextSingle();

    protected override void Update()
    {
        if (End || RunTree() == TreeStatus.Running) return;
        End = true;
        Signals.Find<Signal_BT__AgentEnd>()?.Invoke(this);
    }

    public void CreateButton([Names("text")] string name, List<StructChildBtnData> btnDataList) =>
        uiCodex?.uiCtrl_listButtonLeft.AddButton(name, btnDataList);

    public void CreateFAQ([Names("text")] string name, [Names("tree")] string drama) =>
        uiCodex?.uiCtrl_listFAQ.AddEntry(name, drama);

    public void CreateAttrClass() => Page?.AddModule<UIComponent_CodexModule_attrClass>(static module => module.Init());

    public void CreateAttrDetail([Names("text")] string moduleTitle, List<StructAttrDetail> detailList) =>
        Page?.AddModule<UIComponent_CodexModule_attrDetail>(module => module.Init(moduleTitle, detailList));

    public void CreateAttrDetail2([Names("text")] string moduleName, List<StructAttrDetail> detailList) =>
        Page?.AddModule<UIComponent_CodexModule_attrDetail2>(module => module.Init(moduleName, detailList));

    public void CreateImproveBar([Names("text")] string titleName, List<StructImproveData> dataList) =>
        Page?.AddModule<UIComponent_CodexModule_improve>(module => module.Init(titleName, dataList));

    public void CreatePicShow([Names("text")] string name, List<string> picList) =>
        Page?.AddModule<UIComponent_CodexModule_showPic>(module => module.Init(name, picList));

    public void CreateEnemyMap([Names("GameData_Character")] int enemyId) =>
        Page?.AddModule<UIComponent_CodexModule_enemyMap>(module => module.Init(enemyId));

    public void CreateCommonAtlas([Names("text")] string moduleName, List<StructAtlasData> atlasList, string gotoUI = "") =>
        Page?.AddModule<UIComponent_CodexModule_commonAtlas>(module => module.Init(moduleName, atlasList, gotoUI));

    public void CreateCommonDetail([Names("text")] string moduleName, [Names("text")] List<string> detailList,
        List<int>? extra = null) =>
        Page?.AddModule<UIComponent_CodexModule_commonDetail>(module => module.Init(moduleName, detailList, extra));

    public void CreateLevelDetail([Names("GameData_Level")] int levelId)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Level>(levelId) is not { } level) return;
        string[] traits = level.enemyTrait.Split('|');
        CreateCommonDetail(level.name.Replace('|', ' '), [$"{Localization.Get("UI_Codex_levelStory")}/{level.desc}"],
            traits[0].Length > 0 ? [.. traits.Select(GLMisc.ToInt)] : null);
    }
}
