namespace Kazro.Client.Ui;

/// <summary>The four documents that the law asks for.</summary>
public sealed class UI_SettingPageJpLaw : Component, ISettingSave
{
    static readonly string[] Addresses =
    [
        GlobalConfigKey.GLOBAL_CONFIG_URL_JP_LAW1, GlobalConfigKey.GLOBAL_CONFIG_URL_JP_LAW2,
        GlobalConfigKey.GLOBAL_CONFIG_URL_JP_LAW3, GlobalConfigKey.GLOBAL_CONFIG_URL_JP_LAW4,
    ];

    public SceneObject[] uiArrObj_switchBtns = [];
    public PageView uiWebContent;

    public void CB_useAgreement() => refreshContent(0);
    public void CB_privacy() => refreshContent(1);
    public void CB_businessLaw() => refreshContent(2);
    public void CB_moneyLaw() => refreshContent(3);

    public void RefreshData() => refreshContent(0);

    public void refreshContent(int index)
    {
        for (int i = 0; i < uiArrObj_switchBtns.Length; i++)
            uiArrObj_switchBtns[i].GetComponent<KZButton_v2>()?.SetButtonEnable(i != index, false);
        uiWebContent.Load(GlobalConfig.GetStr(Addresses[index]));
    }

    public bool NeedSave() => false;
    public void CB_save() { }
    public void CB_cancel() { }
}
