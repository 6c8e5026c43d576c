namespace Engine;

/// <summary>The window, or the screen of a phone. Points are in pixels from the lower left corner.</summary>
public static class Screen
{
    sealed class State
    {
        public int Width = 1280, Height = 720;
        public Rect? SafeArea;
        public readonly Signal Resized = new();
    }

    static readonly PerGame<State> state = new(() => new State(), lasting: true);

    public static int Width => state.Value.Width;
    public static int Height => state.Value.Height;

    /// <summary>The part of the screen without cut-outs.</summary>
    public static Rect SafeArea => state.Value.SafeArea ?? new Rect(0, 0, Width, Height);

    public static Signal Resized => state.Value.Resized;

    /// <summary>Called by the window. A minimised window has no size, and the last one is kept.</summary>
    public static void Resize(int width, int height, Rect? safeArea = null)
    {
        var now = state.Value;
        if (width <= 0 || height <= 0 || (width, height, safeArea) == (now.Width, now.Height, now.SafeArea)) return;

        now.Width = width;
        now.Height = height;
        now.SafeArea = safeArea;
        now.Resized.RaiseGuarded();
    }
}
