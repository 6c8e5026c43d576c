namespace Engine;

/// <summary>Events of the application: it is moved to the background, loses the keyboard, or ends. All components are informed.</summary>
public static class App
{
    sealed class State
    {
        public bool IsPaused, HasFocus = true, IsQuitting;
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);
    static readonly PerGame<Signal> ended = new(() => new(), lasting: true);
    static readonly PerGame<Signal> memoryRanLow = new(() => new(), lasting: true);

    /// <summary>True from the start of quitting, so that closing steps can tell it from a change of scenes.</summary>
    public static bool IsQuitting => state.Value.IsQuitting;

    /// <summary>True from when the game was told that its window is minimised until it is told otherwise.</summary>
    public static bool IsPaused => state.Value.IsPaused;

    /// <summary>Raised when everything was destroyed, for everything that does not belong to a scene.</summary>
    public static Signal Ended => ended.Value;

    /// <summary>Raised when the machine has hardly any free memory, to release what can be loaded again.</summary>
    public static Signal MemoryRanLow => memoryRanLow.Value;

    public static void TellMemoryIsLow() => memoryRanLow.Value.RaiseGuarded();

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
        ended.Value.RaiseGuarded();
    }
}
