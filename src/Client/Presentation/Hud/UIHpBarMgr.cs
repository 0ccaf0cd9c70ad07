namespace Kazro.Client.Presentation;

/// <summary>Gives those who fight a bar over their heads, and tells the boss bars whom to show.</summary>
// After the camera has moved.
[RunOrder(1000)]
public sealed class UIHpBarMgr : Component
{
    public Transform uiTrans_3D;

    readonly FloatingWidgets<UIComponent_hPBar> _bars = new(Name_UIComponent.UIComponent_hPBar);
    readonly List<uint> _bossIds = [];

    public void Clear() => _bars.ReleaseOthers();

    protected override void OnCreated() => Signals.Subscribe<Signal_Player__TeamActivate>(Callback_UpdateAttackBonusState);

    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Player__TeamActivate>(Callback_UpdateAttackBonusState);

    protected override void LateUpdate() => updateHpBar();

    void updateHpBar()
    {
        if (GLMisc.IsNowAtCity()) return;
        _bossIds.Clear();
        bool isSeen = Hud.WorldCamera is { Object.IsActiveInTree: true };
        IReadOnlyList<Character> characters = Hud.Characters;
        for (int i = 0; i < characters.Count; i++)
        {
            Character character = characters[i];
            if (character == null || character!.Data is not { noShowHp: not 1 }
                || Hud.Battle?.GetValidCombater(character) is not { Hp: > 0 } combater)
            {
                continue;
            }
            if (character.Trait.Check(TagEnum.BOSS)) _bossIds.Add(character.RemoteSerial);
            else if (isSeen
                && (_bars.Of(character) ?? (combater.InFighting ? _bars.Take(character, uiTrans_3D) : null)) is { } bar)
            {
                bar.UpdateInfo(character);
                _bars.Keep(character);
            }
        }
        if (_bossIds.Count > 0 && UIMgr.GetUI<UI_BossHp>(Name_UI.UI_BossHp) is not null)
            UIMgr.CmdUI<UICmd_UI_BossHp__SetBossSerialId>.Send(_bossIds[0], _bossIds.Count > 1 ? _bossIds[1] : 0);
        _bars.ReleaseOthers();
    }

    void Callback_UpdateAttackBonusState(Team team, Buddy? active)
    {
        // Another player's change says nothing about the own advantage.
        if (Hud.IsAnothers(team)) return;
        foreach (UIComponent_hPBar bar in _bars.All) bar.UpdateAttackBonusState(active?.BindChar);
    }
}
