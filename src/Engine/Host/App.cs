namespace Engine;

/// <summary>Events of the application: it is moved to the background, loses the keyboard, or ends. All components are informed.</summary>
public static class App
{
    sealed class State
    {
        public bool IsPaused, HasFocus = true, IsQuitting;
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);
    static readonly PerGame<Action?> ended = new(() => null, lasting: true);
    static readonly PerGame<Action?> memoryRanLow = new(() => null, lasting: true);

    /// <summary>True from the start of quitting, so that closing steps can tell it from a change of scenes.</summary>
    public static bool IsQuitting => state.Value.IsQuitting;

    /// <summary>True from when the game was told that its window is minimised until it is told otherwise.</summary>
    public static bool IsPaused => state.Value.IsPaused;

    /// <summary>Raised when everything was destroyed, for everything that does not belong to a scene.</summary>
    public static event Action? Ended
    {
        add => ended.Value += value;
        remove => ended.Value -= value;
    }

    /// <summary>Raised when the machine has hardly any free memory, to release what can be loaded again.</summary>
    public static event Action? MemoryRanLow
    {
        add => memoryRanLow.Value += value;
        remove => memoryRanLow.Value -= value;
    }

    public static void TellMemoryIsLow() => Log.Guard(memoryRanLow.Value, static listener => listener());

    public static void Pause(bool isPaused)
    {
        if (state.Value.IsPaused == isPaused) return;
        state.Value.IsPaused = isPaused;
        Life.Now.Tell(isPaused ? static component => component.OnPaused(true) : static component => component.OnPaused(false));
        if (isPaused) Preferences.Book.SaveNow(); // the system may end an app in the background
    }

    public static void Focus(bool hasFocus)
    {
        if (state.Value.HasFocus == hasFocus) return;
        state.Value.HasFocus = hasFocus;
        Life.Now.Tell(hasFocus ? static component => component.OnFocused(true) : static component => component.OnFocused(false));
    }

    /// <summary>Informs all components while everything still exists, and then destroys everything.</summary>
    public static void Quit()
    {
        if (IsQuitting) return;
        Life.Now.Tell(static component => component.OnQuitting());
        state.Value.IsQuitting = true;
        Scenes.TakeDown();
        PreferenceSteps.Save();
        Log.Guard(ended.Value, static listener => listener());
    }
}
