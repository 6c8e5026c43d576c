namespace PexloGames;

/// <summary>What was tapped, and which wheel belongs to it.</summary>
public readonly record struct ContextWheelInputWrapper(ContextWheelType contextWheelType, BuildableHabitatNode? clickedHabitatNode = null, Dino? clickedDino = null, Rider? clickedPlayer = null);
