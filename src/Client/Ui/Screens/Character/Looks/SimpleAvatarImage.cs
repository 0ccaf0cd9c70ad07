namespace Kazro.Client.Ui;

/// <summary>Both looks of a buddy on a turntable: the one in front is bright, the one behind it grey.</summary>
public sealed class SimpleAvatarImage : Component
{
    public const string ANIM_BIAO = "ready", ANIM_LI = "show_01";
    const float _TIME_ROTATE_SWITCH = 0.5f, HalfTurn = 180;
    static readonly Color _COLOR_FRONT = Color.White, _COLOR_BACK = new(0.5f, 0.5f, 0.5f);

    public Camera uiCamera;
    public Transform uiTrans_light, uiTrans_root, uiTrans_biao, uiTrans_li;

    CommonModel? _modelBiao, _modelLi;
    /// <summary>What the buddy wears; the look in front may be trying on something else.</summary>
    GameData_Model? _nowBuddyModelData_biao, _nowBuddyModelData_li;
    GameData_BuddyAwaken? _biaoAwaken;
    bool _isBiaoFront = true;
    double? _timeRootRotateBegin;

    public GameData_Model? ModelData_biao { get; private set; }
    public GameData_Model? ModelData_li { get; private set; }
    public Transform FrontRoot => _isBiaoFront ? uiTrans_biao : uiTrans_li;

    public bool IsFrontBiao() => _isBiaoFront;

    public void SetModel(GameData_Model? in_modelDataBiao, GameData_Model? in_modelDataLi, bool in_reset,
        GameData_BuddyAwaken? in_biaoAwaken)
    {
        _nowBuddyModelData_biao = in_modelDataBiao;
        _nowBuddyModelData_li = in_modelDataLi;
        _biaoAwaken = in_biaoAwaken;
        if (in_modelDataBiao is null || in_modelDataLi is null)
        {
            ModelData_biao = ModelData_li = null;
            return;
        }
        if (in_reset)
        {
            _isBiaoFront = true;
            _timeRootRotateBegin = null;
        }
        ShowBiao(in_modelDataBiao);
        ShowLi(in_modelDataLi);
        Turn(0);
    }

    /// <summary>Lets the look in front try on another model.</summary>
    public void ChangeModel(GameData_Model? in_data, GameData_BuddyAwaken? in_biaoAwaken)
    {
        if (in_data is null) return;
        if (_isBiaoFront) _biaoAwaken = in_biaoAwaken;
        if (_isBiaoFront) ShowBiao(in_data);
        else ShowLi(in_data);
    }

    public void SwitchModelPosition(bool in_instant)
    {
        if (in_instant) rotateOver();
        else if (_timeRootRotateBegin is null)
        {
            _timeRootRotateBegin = Clock.RealTime;
            SetModel(_nowBuddyModelData_biao, _nowBuddyModelData_li, false, _biaoAwaken);
        }
    }

    /// <summary>Gives both models back.</summary>
    public void Clear()
    {
        GiveBack(_modelBiao);
        GiveBack(_modelLi);
        _modelBiao = _modelLi = null;
    }

    protected override void Update()
    {
        if (_timeRootRotateBegin is not { } begin) return;
        float part = (float)(Clock.RealTime - begin) / _TIME_ROTATE_SWITCH;
        if (part >= 1) rotateOver();
        else Turn(part);
    }

    void rotateOver()
    {
        _isBiaoFront = !_isBiaoFront;
        _timeRootRotateBegin = null;
        Turn(0);
        UI_ChangeAvatar.Opened?.CallBack_modelRotateOver();
    }

    /// <param name="part">How far the look in front has gone behind.</param>
    void Turn(float part)
    {
        uiTrans_root.LocalEulerAngles = new Vector3(0, HalfTurn * (_isBiaoFront ? part : 1 + part), 0);
        // Both keep looking at the player, like the cars of a big wheel.
        uiTrans_biao.LocalRotation = uiTrans_li.LocalRotation = Quaternion.Inverse(uiTrans_root.LocalRotation);
        (_isBiaoFront ? _modelBiao : _modelLi).OrNull()?.TintAllColor(GLMisc.LerpColor(_COLOR_FRONT, _COLOR_BACK, part));
        (_isBiaoFront ? _modelLi : _modelBiao).OrNull()?.TintAllColor(GLMisc.LerpColor(_COLOR_BACK, _COLOR_FRONT, part));
    }

    void ShowBiao(GameData_Model data)
    {
        if (data == ModelData_biao && _modelBiao != null) return;
        ModelData_biao = data;
        _modelBiao = showModel(data, _modelBiao, uiTrans_biao, ANIM_BIAO);
        GLMisc.RefreshModelEffectByAwaken(_modelBiao, _biaoAwaken);
    }

    void ShowLi(GameData_Model data)
    {
        if (data != ModelData_li || _modelLi == null)
        {
            ModelData_li = data;
            _modelLi = showModel(data, _modelLi, uiTrans_li, ANIM_LI);
        }
    }

    CommonModel? showModel(GameData_Model data, CommonModel? former, Transform root, string action)
    {
        GiveBack(former);
        if (CharacterPage.Row<GameData_ModelImage>(data.modelImageChangeAvatar) is not { } framing) return null;
        if (ModelStage.GetModel(data, ModelType.Show) is not { } model) return null;
        model.PlayActionNow(action, true, ModelStage.Fade, 0);
        ModelStage.Place(model, root, framing, uiCamera);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalScale = Vector3.One;
        uiTrans_light.LocalEulerAngles = ModelStage.LightAngles(framing);
        return model;
    }

    static void GiveBack(CommonModel? model) => SceneSingleton<ModelMgr>.Get()?.Terminate(model, 0);
}
