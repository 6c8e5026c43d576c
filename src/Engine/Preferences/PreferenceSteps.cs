namespace Engine;

/// <summary>Brings changed values to disk.</summary>
static class PreferenceSteps
{
    /// <summary>Once per frame, before the picture is drawn: at most one transaction, beside the game.</summary>
    internal static void Save() => Preferences.Book.BeginWriting();

    /// <summary>When the picture is there.</summary>
    internal static void EndFrame() => Preferences.Book.EndFrame();
}
