using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// The device that the library plays on. It may be missing, come later, go, and come back. To open or close it may take long, or for ever if
/// its server hangs, so the game never waits for that.
/// </summary>
sealed unsafe class SoundDevice
{
    const int framesUntilLost = 300, framesBetweenTries = 600;

    /// <summary>There is one device, and its thread knows only static methods.</summary>
    static readonly Loudness loudness = new();
    static volatile int timesAsked, thread;

    int frames = framesBetweenTries, timesAskedBefore;
    bool isChanging, wasMissed;

    public static bool IsSilent { set => loudness.IsSilent = value; }

    /// <summary>The library may play now.</summary>
    public bool IsOn { get; private set; }

    /// <summary>True if a device that is on has not asked for sound for long: its server has ended, or nobody listens.</summary>
    public bool IsLost => IsOn && frames > framesUntilLost;

    /// <summary>Call it in each frame.</summary>
    public void Follow()
    {
        frames++;
        if (isChanging) Machine.Now.Wake(thread); // it may wait for a server that has ended, and closing for the thread
        else if (!IsOn && frames > framesBetweenTries) Open();
        else if (timesAsked != timesAskedBefore) (timesAskedBefore, frames) = (timesAsked, 0);
    }

    /// <summary>Opens the device, or another one in place of one that is lost. All sounds must have been unloaded.</summary>
    public void Open()
    {
        (IsOn, isChanging) = (false, true);
        Background.Run(Connect, Learn, failure =>
        {
            Log.Warning($"The speakers cannot be used: {failure.Message}");
            Learn(false);
        });
    }

    /// <summary>It stays open until the program ends: closing it could last for ever.</summary>
    public void Silence()
    {
        if (IsOn) Raylib.DetachAudioMixedProcessor(&Finish);
        IsOn = false;
    }

    void Learn(bool isOn)
    {
        (IsOn, isChanging, frames) = (isOn, false, 0);
        if (isOn == wasMissed) Log.Info(isOn ? "There are speakers now" : "There are no speakers");
        wasMissed = !isOn;
    }

    static bool Connect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        try
        {
            if (Raylib.IsAudioDeviceReady())
            {
                Raylib.DetachAudioMixedProcessor(&Finish);
                Raylib.CloseAudioDevice();
            }
            thread = 0;
            if (!Machine.Now.PrepareSound()) return false;

            Raylib.InitAudioDevice();
            if (!Raylib.IsAudioDeviceReady()) return false;

            Raylib.AttachAudioMixedProcessor(&Finish);
            Raylib.SetAudioStreamBufferSizeDefault(32768); // enough for music to continue while the game is busy for a moment
            return true;
        }
        finally
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Finish(void* mix, uint count)
    {
        timesAsked++;
        if (thread == 0) thread = Machine.Now.Thread;
        loudness.Finish(new Span<float>(mix, (int)count * 2));
    }
}
