namespace Engine;

/// <summary>Saves changed values at the end of each frame.</summary>
static class PreferenceSteps
{
    /// <summary>Starts to write changes in the background, in one transaction at most.</summary>
    internal static void Save() => Preferences.Book.BeginWriting();

    /// <summary>Called after the picture was drawn.</summary>
    internal static void EndFrame() => Preferences.Book.EndFrame();
}
