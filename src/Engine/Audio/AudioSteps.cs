namespace Engine;

/// <summary>Brings volumes and places of all sounds up to date, once per frame.</summary>
[Unfinished("sound")]
static class AudioSteps
{
    internal static void Step() { }
}
