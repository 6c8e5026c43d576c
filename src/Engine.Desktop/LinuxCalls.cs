using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Calls to Linux that not every system knows.</summary>
static unsafe class LinuxCalls
{
    const int windowChanges = 28;

    static readonly delegate* unmanaged<int> current = (delegate* unmanaged<int>)Find("libc.so.6", "gettid");
    static readonly delegate* unmanaged<int, int, int, int> signal = (delegate* unmanaged<int, int, int, int>)Find("libc.so.6", "tgkill");

    /// <summary>Only a signal that somebody hears ends a thread's waiting.</summary>
    static readonly PosixSignalRegistration listener = PosixSignalRegistration.Create((PosixSignal)windowChanges, static _ => { });

    /// <summary>0 where it is not known.</summary>
    public static int Current => current == null ? 0 : current();

    /// <summary>Lets a thread look up that waits for the system.</summary>
    public static void Wake(int thread)
    {
        if (thread != 0 && signal != null && listener is not null) _ = signal(Environment.ProcessId, thread, windowChanges);
    }

    /// <summary>0 if there is none.</summary>
    public static nint Find(string library, string function) =>
        NativeLibrary.TryLoad(library, out nint loaded) && NativeLibrary.TryGetExport(loaded, function, out nint found) ? found : 0;

    /// <summary>Without a device the system would fill the terminal with each try to play.</summary>
    public static void SilenceSoundErrors()
    {
        if (Find("libasound.so.2", "snd_lib_error_set_handler") is not 0 and var tellErrorsTo)
            ((delegate* unmanaged<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)tellErrorsTo)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint text) { }
}
