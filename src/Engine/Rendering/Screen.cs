namespace Engine;

/// <summary>The window, or the whole screen of a phone. Points on it are pixels, counted from the lower left corner.</summary>
public static class Screen
{
    sealed class State
    {
        public int Width = 1280, Height = 720;
        public Rect? SafeArea;
        public Action? Resized;
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);

    public static int Width => state.Value.Width;
    public static int Height => state.Value.Height;

    /// <summary>What no cut-out of the screen covers.</summary>
    public static Rect SafeArea => state.Value.SafeArea ?? new Rect(0, 0, Width, Height);

    public static event Action? Resized
    {
        add => state.Value.Resized += value;
        remove => state.Value.Resized -= value;
    }

    /// <summary>The window tells its size. A minimised one has none and keeps the last.</summary>
    public static void Resize(int width, int height, Rect? safeArea = null)
    {
        var now = state.Value;
        if (width <= 0 || height <= 0 || (width, height, safeArea) == (now.Width, now.Height, now.SafeArea)) return;

        (now.Width, now.Height, now.SafeArea) = (width, height, safeArea);
        Log.Guard(now.Resized, static listener => listener());
    }
}
