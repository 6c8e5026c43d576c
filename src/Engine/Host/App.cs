namespace Engine;

/// <summary>What happens to the game as a program: it is put aside, loses the keyboard, ends. The host tells, every component hears.</summary>
public static class App
{
    sealed class State
    {
        public bool IsPaused, HasFocus = true, IsQuitting;
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);
    static readonly PerGame<Action?> ended = new(() => null, lasting: true);
    static readonly PerGame<Action?> memoryRanLow = new(() => null, lasting: true);

    /// <summary>Set before anything is taken down, so that closing steps can tell an end from a change of scenes.</summary>
    public static bool IsQuitting => state.Value.IsQuitting;

    /// <summary>Everything was taken down. What is no part of a scene can close now.</summary>
    public static event Action? Ended
    {
        add => ended.Value += value;
        remove => ended.Value -= value;
    }

    /// <summary>The machine has hardly any memory left: whoever can do without something gives it back.</summary>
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
        if (isPaused) Preferences.Book.SaveNow(); // who is put aside may never come back
    }

    public static void Focus(bool hasFocus)
    {
        if (state.Value.HasFocus == hasFocus) return;
        state.Value.HasFocus = hasFocus;
        Life.Now.Tell(hasFocus ? static component => component.OnFocused(true) : static component => component.OnFocused(false));
    }

    /// <summary>Everybody hears it while all is still alive; then everything is taken down with its closing steps.</summary>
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
