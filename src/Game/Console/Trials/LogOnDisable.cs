namespace PexloGames;

/// <summary>Logs when its object is disabled, to find out what does it.</summary>
public sealed class LogOnDisable : Component
{
    protected override void OnDisabled() => Debug.LogError(Object.Name + " was disabled");
}
