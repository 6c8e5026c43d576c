namespace Engine;

/// <summary>What the game remembers from one start to the next.</summary>
[Unfinished("forgets everything at the end")]
public static class Preferences
{
    sealed class State
    {
        public PreferenceStore Plain = new(), Protected = new();
        public bool RefusesWrites;
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);

    public static PreferenceStore Plain => state.Value.Plain;

    /// <summary>Its values cannot be read in the file at a glance. It is no place for secrets.</summary>
    public static PreferenceStore Protected => state.Value.Protected;

    /// <summary>While the game starts over after everything was deleted, nothing of the old one gets written back.</summary>
    public static bool RefusesWrites
    {
        get => state.Value.RefusesWrites;
        set => state.Value.RefusesWrites = value;
    }

    /// <summary>Both stores begin empty and stay in memory.</summary>
    public static void KeepInMemory() => state.Value = new State();
}
