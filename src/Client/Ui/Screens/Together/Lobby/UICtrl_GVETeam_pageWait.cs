using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>Counts the seconds while the server looks for a room.</summary>
public sealed class UICtrl_GVETeam_pageWait : LobbyPage
{
    const float RingStep = 0.0417f, PulseStep = 0.002f, Faintest = 0.2f;

    public Label uiLabel_tick, uiLabel_text;
    public Sprite uiSprite_ring;

    TaskHandle? _timer;
    float _alpha = 1, _alphaIncre = -PulseStep;

    public override void Init()
    {
        Callback_stopTimer();
        _timer = BeginTask(Count());
    }

    public void Callback_stopTimer() => EndTask(_timer);

    public override void CB_cancel()
    {
        Callback_stopTimer();
        base.CB_cancel();
        Coop.Lobby?.Callback_cancelQuickJoin();
    }

    /// <summary>One step of the text's pulse.</summary>
    public void setTextAlpha()
    {
        if (_alpha is < Faintest or >= 1) _alphaIncre = _alpha < Faintest ? PulseStep : -PulseStep;
        uiLabel_text.Alpha = _alpha += _alphaIncre;
    }

    IEnumerator Count()
    {
        float progress = 0;
        for (int tick = 0; ; tick++, progress += RingStep)
        {
            uiLabel_tick.Text = tick + "s";
            uiSprite_ring.FillAmount = Math.Min(progress, 1);
            if (progress >= 1) progress = 0;
            yield return Wait.Seconds(1);
        }
    }
}
