namespace PexloGames;

/// <summary>Helps to find out who disables its object.</summary>
public sealed class LogOnDisable : Component
{
    protected override void OnDisabled() => Debug.LogError(Object.Name + " was disabled");
}
