using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Plays all sounds on the machine's sound device. Without a device, the game runs silently. Only one speaker can exist at a time.
/// </summary>
sealed unsafe class Speaker : ISoundDevice, IDisposable
{
    /// <summary>
    /// Number of samples that the device requests at a time. With more, all sounds would be heard late; with fewer, the sound would break
    /// up on a busy machine.
    /// </summary>
    const int Buffer = 1024;

    static readonly VoiceMixer Mixed = new();
    readonly AudioStream _stream;

    public Speaker()
    {
        Silence();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        IsReady = Raylib.IsAudioDeviceReady();
        if (!IsReady)
        {
            Log.Warning("No sound device was found: the game runs without sound.");
            return;
        }
        Raylib.SetAudioStreamBufferSizeDefault(Buffer);
        _stream = Raylib.LoadAudioStream(SoundClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public bool IsReady { get; }

    public void Hear(IReadOnlyList<Voice> voices)
    {
        if (IsReady)
            Mixed.Follow(voices);
    }

    public void Dispose()
    {
        if (!IsReady)
            return;
        Raylib.StopAudioStream(_stream);
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>
    /// Stops the sound library of Linux from writing to the terminal. On a machine without a sound device, it would print many errors.
    /// </summary>
    static void Silence()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            _ = ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&SayNothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void SayNothing() { }

    /// <summary>Fills the device's buffer. Called on the device's own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames) => Mixed.Mix(new Span<float>(samples, (int)frames * 2));
}
