namespace Kazro.Client.World;

/// <summary>A spot of the city at which the server may offer a level. It shines while it does.</summary>
public sealed class CityRandomPlay : Component
{
    const int Open = 1, Settled = 3;

    /// <summary>What offers call the spot.</summary>
    public int positionID;
    /// <summary>For offers without a look of their own.</summary>
    public AssetPath effect = new();
    [Optional] public Transform? effRoot;

    CommonEffect? _spotEffect;

    /// <summary>The offer, or none.</summary>
    public ProtoData_RandomPlay__level? Play { get; private set; }

    static CityRandomPlayMgr? Manager => SceneSingleton<CityRandomPlayMgr>.Get();

    protected override void OnEnabled()
    {
        Manager?.Register(this);
        if (effRoot == null) effRoot = Transform;
        Init(Play);
    }

    protected override void OnDisabled()
    {
        Manager?.Unregister(this);
        EndEffect();
    }

    public void Init(ProtoData_RandomPlay__level? rpl)
    {
        if (rpl is null) return;
        Play = rpl;
        if (rpl.status != Open) EndEffect();
        else if (_spotEffect == null && SceneSingleton<EffectMgr>.Valid())
            _spotEffect = SceneSingleton<EffectMgr>.Get()!.PlayEffect(LookOf(rpl), effRoot, null);
    }

    /// <summary>The player's character has come in.</summary>
    public void Message_TriggerCustom()
    {
        if (Play is { status: Open }) Manager?.EnterPlay(this);
        else if (Play is { status: Settled }) UI_FloatText.Tell("Code_RandomPlay__settled");
    }

    string? LookOf(ProtoData_RandomPlay__level rpl) =>
        rpl.id == 0 ? effect.Path : Singleton<DataHub>.Get().GetData<GameData_RandomPlay>(rpl.id)?.effect;

    void EndEffect()
    {
        if (_spotEffect != null) _spotEffect!.Term();
        _spotEffect = null;
    }
}
