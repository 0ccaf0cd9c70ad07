namespace Kazro.Client.Ui;

/// <summary>What every page of a boss's result tells: the player's place, his damage, and how often he fell.</summary>
public abstract class BossResultPage : Component
{
    public Label uiLabel_rank, uiLabel_damage, uiLabel_respawn;

    public virtual void Refresh(LevelContext run)
    {
        if (BossPlayManager.OfLevel is not { } room) return;
        uiLabel_rank.Text = room.MasterRankText;
        uiLabel_damage.Text = $"{room.MasterHarm}";
        uiLabel_respawn.Text = $"{room.FailCount}";
    }

    public void CB_back() => LevelSwitchMgr.QuitLevel(true);
}

/// <summary>The boss has fallen.</summary>
public sealed class UI_Activity_Boss_result__pageWin : BossResultPage
{
    public Transform uiTrans_title;

    public override void Refresh(LevelContext run)
    {
        base.Refresh(run);
        if (GLMisc.PlayUIEffect("eff_UI_taofachenggong", uiTrans_title, false) is { } effect)
            Misc.SetLayer(effect.Body.Object, uiTrans_title.Object.Layer);
    }
}

/// <summary>The time is up.</summary>
public sealed class UI_Activity_Boss_result__pageLoseEnd : BossResultPage;
