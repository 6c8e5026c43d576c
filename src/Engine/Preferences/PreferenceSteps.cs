namespace Engine;

/// <summary>Brings changed values to disk.</summary>
[Unfinished("saves")]
static class PreferenceSteps
{
    /// <summary>Once per frame: at most one transaction, beside the game.</summary>
    internal static void Save() { }
}
