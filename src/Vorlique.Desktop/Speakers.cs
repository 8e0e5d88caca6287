using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Feeds the default sound device from a mixer.</summary>
internal sealed unsafe class Speakers : IDisposable
{
    private readonly SDL_AudioStream* stream;
    private GCHandle<Mixer> mixer = new(new Mixer());

    public Speakers()
    {
        HushAlsa();
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Mixer.Channels, freq = Mixer.SampleRate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle<Mixer>.ToIntPtr(mixer));
            SDL_ResumeAudioStreamDevice(stream);
        }
    }

    /// <summary>Null without a sound device.</summary>
    public Mixer? Mixer => stream is null ? null : mixer.Target;

    /// <summary>The device itself plays on, in silence: stopping it would cut the sound off with a click.</summary>
    public void SetPlaying(bool playing) => mixer.Target.Suspended = !playing;

    public void Dispose()
    {
        if (stream is not null)
        {
            // The fade, and what the device has in store, take about this long.
            SetPlaying(false);
            Thread.Sleep(60);
        }

        SDL_DestroyAudioStream(stream);
        mixer.Dispose();
    }

    /// <summary>Without a sound card ALSA fills the terminal with complaints. The log says in one line that there is none.</summary>
    private static void HushAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var set))
        {
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)set)(&Ignore);
        }

        [UnmanagedCallersOnly]
        static void Ignore()
        {
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint mixer, SDL_AudioStream* stream, int bytesNeeded, int bytesInAll)
    {
        const int blockLength = 256 * Mixer.Channels;
        var block = stackalloc float[blockLength];
        for (var left = bytesNeeded; left > 0; left -= blockLength * sizeof(float))
        {
            GCHandle<Mixer>.FromIntPtr(mixer).Target.Mix(new Span<float>(block, blockLength));
            SDL_PutAudioStreamData(stream, (nint)block, blockLength * sizeof(float));
        }
    }
}
