using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kazro.Engine;

/// <summary>Brings the mixer's samples to the sound device, which asks for them on a thread of its own.</summary>
static unsafe class SdlSound
{
    static readonly float[] Block = new float[4096];
    static volatile Mixer? _mixer;
    static SDL_AudioStream* _stream;

    /// <summary>False when there is no device: the game goes on without sound.</summary>
    public static bool Open(Mixer mixer)
    {
        Close();
        _mixer = mixer;
        SDL_AudioSpec form = new() { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, 0);
        if (_stream == null)
        {
            Log.Information($"No sound device was found; the game goes on without sound ({SDL_GetError()}).");
            return false;
        }
        SDL_ResumeAudioStreamDevice(_stream);
        return true;
    }

    public static void Close()
    {
        if (_stream != null) SDL_DestroyAudioStream(_stream);
        _stream = null;
        _mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int wanted, int total)
    {
        if (_mixer is not { } mixer) return;
        for (int left = wanted / sizeof(float); left > 0; left -= Block.Length)
        {
            // Whole frames, also where the device asks for part of one.
            Span<float> part = Block.AsSpan(0, Math.Min(left + 1 & ~1, Block.Length));
            mixer.Mix(part);
            fixed (float* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
        }
    }
}
