namespace PexloGames;

/// <summary>The object that was clicked, and the type of its menu wheel.</summary>
public readonly record struct ContextWheelInputWrapper(ContextWheelType contextWheelType, BuildableHabitatNode? clickedHabitatNode = null,
    Dino? clickedDino = null, Rider? clickedPlayer = null);
