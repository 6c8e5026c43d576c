namespace Engine.Desktop;

/// <summary>
/// Reads what the keys write in the layout that the player has chosen, and notices when he chooses another one. The library only knows it for
/// itself.
/// </summary>
sealed class KeyboardLayout
{
    const double secondsBetweenLooks = 0.5;

    string last = "";
    double lookedAt = double.MinValue;

    /// <summary>Call it again and again. It tells the game what has changed.</summary>
    public void Look()
    {
        if (Time.RealSinceStart - lookedAt < secondsBetweenLooks) return;

        lookedAt = Time.RealSinceStart;
        string places = Machine.Now.KeyPlaces, written = Read();
        if (written == last) return;

        last = written;
        Keyboard.Use(from key in places.Zip(written) where Keyboard.KeyWith(key.First) is not null select (Keyboard.KeyWith(key.First)!.Value, key.Second));
    }

    string Read()
    {
        try
        {
            return Machine.Now.ReadKeys();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            lookedAt = double.MaxValue; // it never will
            return "";
        }
    }
}
