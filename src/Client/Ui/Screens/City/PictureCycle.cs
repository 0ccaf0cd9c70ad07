namespace Kazro.Client.Ui;

/// <summary>Base of the billboards in the city: downloaded pictures that fade into each other, round and round.</summary>
public abstract class PictureCycle : Component
{
    public TextureWidget uiTexture_front, uiTexture_back;
    /// <summary>Seconds that a picture stays.</summary>
    public float TimePin = 5;
    /// <summary>Seconds that the next one takes to come.</summary>
    public float TimeEase = 1;

    IReadOnlyList<string> _textures = [];
    float _timePin, _timeEase;
    int _index;
    bool _hasBegun;

    /// <summary>Their paths on the content service.</summary>
    protected abstract IReadOnlyList<string> ReadTextures();

    protected override void OnCreated()
    {
        _textures = ReadTextures();
        Show(0);
        // Neighbours don't change together.
        _timePin = TimePin * (0.5f + 1.5f * Random.Shared.NextSingle());
    }

    void Load(TextureWidget into) => UIMgr.LoadUITexture(Name_UI.UI_City, _textures[_index], into, true);

    /// <summary>
    /// The city's screen keeps the pictures, and comes after the city: one that is there before it would be dropped.
    /// </summary>
    void Begin()
    {
        if (UIMgr.GetUI<UI_City>(Name_UI.UI_City) is null) return;
        _hasBegun = true;
        if (_textures.Count > 0 && uiTexture_front.Texture == null) Load(uiTexture_front);
    }

    void Show(float next)
    {
        uiTexture_front.Alpha = 1 - next;
        uiTexture_back.Alpha = next;
    }

    protected override void Update()
    {
        if (!_hasBegun) Begin();
        if (_timeEase > 0) { Ease(); return; }
        _timePin -= Clock.Delta;
        if (_timePin > 0) return;
        _timePin = TimePin;
        if (_textures.Count > 0)
        {
            _index = (_index + 1) % _textures.Count;
            Load(uiTexture_back);
        }
        _timeEase = TimeEase;
    }

    void Ease()
    {
        Show(1 - _timeEase / TimeEase);
        _timeEase -= Clock.Delta;
        if (_timeEase > 0) return;
        uiTexture_front.Texture = uiTexture_back.Texture;
        uiTexture_back.Texture = null;
        Show(0);
    }
}
