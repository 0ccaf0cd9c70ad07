namespace Kazro.Client.Presentation;

/// <summary>Points from the screen's edge to enemies that have joined the fight and can't be seen.</summary>
// After the camera has moved.
[RunOrder(1000)]
public sealed class UIEnemyPointerMgr : Component
{
    static readonly Vector3 Stature = new(0, 2, 0);

    public Transform uiTrans_2D;

    readonly FloatingWidgets<UIComponent_enemyPointer> _pointers = new(Name_UIComponent.UIComponent_enemyPointer);

    static bool AreWanted =>
        LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: false }
        && SceneSingleton<BehaviourMgr>.Get()?.GetNowBTAgentCount() is null or 0
        && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_BossShow);

    /// <summary>Where the player has to know from which side they come, also those who don't care for him.</summary>
    static bool AreAllShown =>
        SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType == WorldType.Survival
        || WorldGuideMarker.Current.OrNull() is { isGuarded: true };

    public void Clear() => _pointers.ReleaseOthers();

    protected override void LateUpdate() => updateEnemyPointer();

    public void updateEnemyPointer()
    {
        if (GLMisc.IsNowAtCity()) return;
        IReadOnlyList<Character> characters = AreWanted ? Hud.Characters : [];
        for (int i = 0; i < characters.Count; i++)
        {
            Character character = characters[i];
            if (character == null || character!.Trait.Check(TagEnum.Master, TagEnum.Star, TagEnum.Buddy, TagEnum.Object))
                continue;
            // One who has vanished isn't where his figure was left.
            if (Hud.Battle?.GetValidCombater(character) is not { Hp: > 0, Cloaking: false } combater) continue;
            if ((_pointers.Of(character) ?? Begin(combater)) is not { } pointer) continue;
            pointer.SetPointTo(character.Position, character.Position + Stature);
            pointer.Warn(combater.State == DCombatDefine.State.Attack);
            _pointers.Keep(character);
        }
        _pointers.ReleaseOthers();
    }

    UIComponent_enemyPointer? Begin(DCombater enemy)
    {
        if (!enemy.InFighting && !enemy.InChasing && !AreAllShown) return null;
        UIComponent_enemyPointer? pointer = _pointers.Take(enemy.BindChar!, uiTrans_2D);
        pointer?.SetPortrait(enemy.Data.icon);
        return pointer;
    }
}
