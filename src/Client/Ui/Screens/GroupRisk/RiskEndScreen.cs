namespace Kazro.Client.Ui;

/// <summary>The end of a dungeon or a run: a bar that is cut into its dungeons, and rewards.</summary>
public abstract class RiskEndScreen : RiskScreen
{
    const int _PROGRESS_BAR_LENGTH = 1346;

    /// <summary>At the left end of the bar.</summary>
    public Transform uiTrans_cutoffs;
    public UICtrl_GroupRisk_cutoff uiCtrl_cutoffInstance;
    public UICtrl_GroupRisk_finalRewardList uiCtrl_nowRewardList;

    readonly List<UICtrl_GroupRisk_cutoff> _listCutoff = [];

    protected abstract IEnumerable<ProtoData_Item>? Rewards { get; }

    public override void Init()
    {
        base.Init();
        initCutoff();
        refresh();
    }

    public void refresh()
    {
        refreshProg();
        foreach (UICtrl_GroupRisk_cutoff mark in _listCutoff) mark.Callback_activate(Passed);
        uiCtrl_nowRewardList.RefreshData(Rewards);
    }

    void initCutoff()
    {
        for (int i = _listCutoff.Count + 1; i < _maxDungeon; i++)
        {
            UICtrl_GroupRisk_cutoff mark = Objects.Copy(uiCtrl_cutoffInstance, uiTrans_cutoffs);
            GLMisc.SetLocalX(mark.Transform, i * (_PROGRESS_BAR_LENGTH / _maxDungeon));
            mark.Init(i);
            _listCutoff.Add(mark);
        }
    }
}
